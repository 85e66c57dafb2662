/*
 * Wraps the kit's button in the secondary theme, centred and with margins of its own, and tracks
 * focus to choose the text colour.
 */
import {useState} from 'react';
import {ZelvoButton, ZelvoButtonTheme, type ZelvoButtonProps} from '@/components/kit/buttons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';

const {formButton, margins} = dimensions;

const stylesUpdater = new StylesUpdater(({button}) =>
  createStyles({
    button: {alignSelf: 'center', marginTop: formButton.marginTop, marginBottom: margins.large},
    text: {color: button.primary.text.unfocused},
  }),
);

/** A lesser choice below a form. */
export function FormAdditionalButton(props: Pick<ZelvoButtonProps, 'text' | 'onPress' | 'testID'>) {
  const styles = useStyles(stylesUpdater);
  // Unfocused text takes the primary button's colour; on focus that override is dropped, which
  // leaves the colour to the button itself.
  const [focused, setFocused] = useState(false);
  return (
    <ZelvoButton
      {...props}
      theme={ZelvoButtonTheme.Secondary}
      textType={TextType.Buttons}
      textStyle={!focused && styles.text}
      style={styles.button}
      onFocus={() => setFocused(true)}
      onBlur={() => setFocused(false)}
    />
  );
}
