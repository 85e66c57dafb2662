/*
 * Makes the short details of an item one focusable, pressable block and draws a bordered, tinted
 * plate behind it while it has the focus. The focus state is kept here for the styling and also
 * passed to the parent, which can react to it. The details inside are not focusable, so the block
 * is a single stop.
 */
import {useState} from 'react';
import {Interactive} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {useMouseState} from '@/foundation/hooks';
import {RADIUS} from '@/foundation/ui/constants/layout';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {MediaShortDetails} from './MediaShortDetails';

const padding = dimensions.margins.medium;
const borderWidth = 2;

/**
 * The negative margin cancels the padding and the border of 2, so the plate grows outwards and the
 * text stays in line with its surroundings. The border is there, transparent, without focus too;
 * otherwise the content would shift when the focus arrives.
 */
const stylesUpdater = new StylesUpdater(({overlayMediaDetails: {text}}) =>
  createStyles({
    plate: {
      ...defaultStyles.noOutline,
      margin: -padding - borderWidth,
      padding,
      borderWidth,
      borderColor: 'transparent',
      borderRadius: 2 * RADIUS,
    },
    focused: {borderColor: text.focused, backgroundColor: transparent(text.focused, 0.1)},
  }),
);

interface Props {
  media: MediaObject;
  focusOnMount: boolean;
  onPress: () => void;
  onFocusStateChanged: (focused: boolean) => void;
}

/** Over a moving picture dimmed text could not be read: the focus shows as a plate behind the details. */
export function FocusableDetails({media, focusOnMount, onPress, onFocusStateChanged}: Props) {
  const styles = useStyles(stylesUpdater);
  const {mouseEnabled} = useMouseState();
  const [focused, setFocused] = useState(false);
  return (
    <Interactive
      activeOpacity={1}
      hasTVPreferredFocus={focusOnMount && !mouseEnabled}
      onPress={onPress}
      onFocusStateChanged={isFocused => {
        setFocused(isFocused);
        onFocusStateChanged(isFocused);
      }}
      style={[styles.plate, focused && styles.focused]}
      testID="details"
    >
      <MediaShortDetails media={media} focusable={false} />
    </Interactive>
  );
}
