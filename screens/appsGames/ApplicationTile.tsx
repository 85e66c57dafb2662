/*
 * Draws one native application or game as a tile that can be focused and pressed. The sizes are
 * worked out once, at module level, and the exported ones match the styles. The focus state picks
 * the colours, and a press, from the container or through the ref, hands the application back to
 * the parent.
 */
import {useImperativeHandle, type Ref} from 'react';
import {Image, View} from 'react-native';
import {TileContainer} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import type {TileHandle} from '@/components/kit/swimlanes';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useStaticallyFocused} from '@/foundation/hooks';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import type {NativeApplication} from '@/platform/system';

const {width, height, borderWidth, labelHeight} = dimensions.applicationTile;
/**
 * The border counts on both sides: a width of 200 with a borderWidth of 4 would give 208.
 */
export const tileWidth = width + 2 * borderWidth;
export const applicationTileHeight = height + 2 * borderWidth;
/**
 * A game is taller by its label row and has the same width.
 */
export const gameTileHeight = applicationTileHeight + labelHeight;

/**
 * The padding equals the border, so the picture fits exactly and the background of a focused tile
 * shows around it as a frame. The game style follows the application style and overrides just its
 * height.
 */
const stylesUpdater = new StylesUpdater(({tile}) =>
  createStyles({
    application: {width: tileWidth, height: applicationTileHeight, padding: borderWidth},
    game: {height: gameTileHeight},
    focused: {backgroundColor: tile.background.selected},
    picture: {
      width,
      height,
      borderRadius: 2 * RADIUS - borderWidth,
      backgroundColor: tile.poster.placeholder.background,
    },
    labelRow: {height: labelHeight, justifyContent: 'center', paddingHorizontal: dimensions.margins.small},
    label: {color: tile.contentText.unfocused},
    focusedLabel: {color: tile.contentText.focused},
  }),
);

interface Props {
  ref?: Ref<TileHandle> | undefined;
  application: NativeApplication;
  onPress: (application: NativeApplication) => void;
  onMount?: (() => void) | undefined;
  /**
   * Counts as true when left out.
   */
  focusable?: boolean | undefined;
  staticallyFocused?: boolean | undefined;
}

export function ApplicationTile({ref, application, onMount, staticallyFocused, ...props}: Props) {
  const styles = useStyles(stylesUpdater);
  // The banner is preferred and the icon is the fallback. Either is put into a data address as
  // base64 PNG, so it must come without a prefix. The label is drawn for games alone, but names
  // the test ID of every tile.
  const {label, isGame, banner, icon} = application;
  const {focusable, focused, onFocusStateChanged} = useStaticallyFocused(
    props.focusable ?? true,
    staticallyFocused,
  );
  const onPress = () => props.onPress(application);
  // For a parent that keeps the focus itself: the handle presses the tile only while it is
  // statically focused and otherwise does nothing. It has no dependency list, so it is renewed at
  // each render and uses the current application.
  useImperativeHandle(ref, () => ({onPress: () => staticallyFocused && onPress()}));

  return (
    <TileContainer
      {...{focusable, onFocusStateChanged, onMount, onPress}}
      style={[styles.application, isGame && styles.game, focused && styles.focused]}
      testID={`tile_${StringUtils.humanCaseToSnakeCase(label)}`}
    >
      <Image
        source={{uri: `data:image/png;base64,${banner || icon}`}}
        resizeMode="center"
        style={styles.picture}
      />
      {isGame && (
        <View style={styles.labelRow}>
          <ZelvoText
            textType={TextType.TileTitle}
            numberOfLines={1}
            style={focused ? styles.focusedLabel : styles.label}
          >
            {label}
          </ZelvoText>
        </View>
      )}
    </TileContainer>
  );
}
