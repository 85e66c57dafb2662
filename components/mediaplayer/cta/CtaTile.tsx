/*
 * Shows one call to action as a poster with a title and an info line, and reports presses,
 * closing, focus and hover with callbacks. The poster and the close button are two separate
 * targets, but the tile counts as focused when either is. The tile may take the focus itself or
 * only look focused while a parent has the keys; in the second case the parent presses it through
 * `ref`. Where the picture comes from and whether the ring is drawn are settled here, and
 * `CtaPoster` does the drawing.
 */
import {memo, useImperativeHandle, useState, type Ref} from 'react';
import {ActivityIndicator, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {InteractiveContainer, useHotKey, useHover, type InteractiveProps} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {focusFrameWidth} from '@/components/kit/tiles/focusFrame';
import {joinMediaInfoSections} from '@/components/kit/tiles/info/joinMediaInfoSections';
import {getGenresInfo} from '@/components/kit/tiles/info/mediaInfo';
import {borderRadius, posterSize, titleBottomMargin} from '@/components/kit/tiles/tileDimensions';
import {formatDuration} from '@/foundation/dates';
import type {Cta} from '@/foundation/domain/cta';
import {pictureFilters, PictureMode, PictureType} from '@/foundation/domain/pictures';
import {useChangeEffect, useFunction, useStaticallyFocused} from '@/foundation/hooks';
import {NativeActions} from '@/foundation/nativeActions';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils/StringUtils';
import {mw} from '@/mw/mw';
import {closeIconDiameter, closeIconPosition, closeIconRadius, hasCloseButton} from './ctaGeometry';
import {CtaPoster} from './CtaPoster';

/**
 * The poster's distance from the edge of the frame; the play mark and the texts use it to line up
 * with the picture.
 */
const inset = (focusFrameWidth - posterSize.width) / 2;
const centred = {alignItems: 'center', justifyContent: 'center'} as const;

/**
 * On a big screen the play mark covers the whole picture with the icon in the middle; elsewhere it
 * is a bare icon in the lower trailing corner.
 */
const stylesUpdater = new StylesUpdater(({tile, playerScreen: {playerButton}}) =>
  createStyles({
    tile: {width: focusFrameWidth},
    playMark: isBigScreen
      ? {
          ...StyleSheet.absoluteFill,
          ...centred,
          margin: inset,
          borderRadius,
          backgroundColor: tile.playButtonOverlay.background,
        }
      : {position: 'absolute', bottom: 7, end: 7},
    close: {
      ...centred,
      ...defaultStyles.noOutline,
      position: 'absolute',
      top: closeIconPosition,
      end: closeIconPosition,
      width: closeIconDiameter,
      height: closeIconDiameter,
      borderRadius: closeIconRadius,
      backgroundColor: tile.background.selected,
    },
    closeIcon: playerButton.icon.focused,
    texts: {paddingHorizontal: inset, paddingTop: dimensions.margins.xsmall},
    text: {
      color: playerButton.icon.unfocused,
      textShadowColor: tile.gradient.background,
      textShadowRadius: 6,
    },
    aloneTitle: {marginBottom: titleBottomMargin},
    info: {opacity: dimensions.opacity.xxhigh},
  }),
);

/**
 * An error from the catalogue must not break the render, so the placeholder is used in its stead.
 * If that is missing too, the poster shows only its background colour.
 */
function findPicture(cta: Cta, placeholder: string | undefined): string | undefined {
  const {width, height} = posterSize;
  try {
    return mw.catalog.getPictureUrl(cta, PictureType.Tile, width, height, PictureMode.FIT, [
      pictureFilters.fillBlur,
    ]);
  } catch {
    return placeholder;
  }
}

export interface CtaTileProps extends Pick<InteractiveProps, 'scrollOnFocus'> {
  /** For a parent that has the keys in the tile's stead. */
  ref?: Ref<{onPress: () => void}> | undefined;
  cta: Cta;
  onPress: (cta: Cta) => void;
  /**
   * Called from the close button here; where there is no such button, the parent has to offer
   * another way to close.
   */
  onClose: (cta: Cta) => void;
  onFocus?: ((cta: Cta, details?: object) => void) | undefined;
  onHoverStateChanged?: ((hovered: boolean) => void) | undefined;
  /**
   * True when left out.
   */
  focusable?: boolean | undefined;
  /**
   * For a tile that looks focused while its parent has the keys; it then gets no ring from that
   * focus.
   */
  staticallyFocused?: boolean | undefined;
  showActivityIndicator?: boolean | undefined;
  /**
   * Used only when the catalogue fails to give a picture address.
   */
  posterPlaceholderUrl?: string | undefined;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
}

/** A title that the viewer is invited to watch. */
export const CtaTile = memo(function CtaTile(props: CtaTileProps) {
  const {ref, cta, focusable = true, staticallyFocused, scrollOnFocus, showActivityIndicator = false} = props;
  const styles = useStyles(stylesUpdater);
  const poster = useStaticallyFocused(focusable, staticallyFocused);
  const {hovered, onHoverStateChanged} = useHover();
  const [isCloseFocused, setCloseFocused] = useState(false);
  // Moving from the poster to the close button must not count as leaving the tile: the ring and
  // the Info key depend on this.
  const focused = poster.focused || isCloseFocused;
  const take = useFunction(() => props.onPress(cta));
  // Info does the same as a press on the poster, also while the close button has the focus.
  useHotKey(NativeActions.Info, take, focused);
  // Acts only while the tile looks focused but cannot take the focus itself; otherwise the poster
  // gets the press, and it would count twice. Without a dependency list the handle is renewed on
  // each render, so it reads the current focus.
  useImperativeHandle(ref, () => ({
    onPress: () => {
      if (focused && !poster.focusable) take();
    },
  }));
  // Depends on the state alone, so a new callback from the parent does not cause another report.
  useChangeEffect(() => props.onHoverStateChanged?.(hovered), [hovered]);
  // Shared by the poster and the close button, so focus or hover on either is reported for the
  // same `cta`.
  const target = {
    scrollOnFocus,
    onHoverStateChanged,
    onFocus: (details?: object) => props.onFocus?.(cta, details),
  };
  // Only big screens have a ring. A statically focused tile has none until the pointer is over it:
  // with `focused` true and `hovered` false the result is false.
  const hasRing = isBigScreen && ((focused && !staticallyFocused) || hovered);

  // A missing or zero duration adds no section. If the text comes out empty, its line is not drawn
  // and the title gets the bottom margin instead.
  const info = joinMediaInfoSections([
    ...(cta.duration ? [formatDuration(cta.duration)] : []),
    ...getGenresInfo(cta.genres),
  ]);

  // The close button is a sibling of the poster's container and not its child, so closing does not
  // also press the poster. On a big screen the play mark follows the poster's own focus or hover,
  // not the focus of the close button, and the activity indicator replaces it on all screens.
  return (
    <View
      style={[styles.tile, props.style]}
      testID={props.testID ?? `cta_tile_${StringUtils.humanCaseToSnakeCase(cta.title)}`}
    >
      <InteractiveContainer
        {...target}
        focusable={poster.focusable}
        onPress={take}
        onFocusStateChanged={poster.onFocusStateChanged}
        style={defaultStyles.noOutline}
        testID="cta_poster"
      >
        <CtaPoster url={findPicture(cta, props.posterPlaceholderUrl)} hasRing={hasRing} />
        {!showActivityIndicator && (!isBigScreen || poster.focused || hovered) && (
          <View style={styles.playMark}>
            <Icon shadow type={IconType.Trailer} size={isBigScreen ? dimensions.tile.iconHeight : 29} />
          </View>
        )}
        {showActivityIndicator && (
          <ActivityIndicator size="large" color={styles.text.color} style={StyleSheet.absoluteFill} />
        )}
      </InteractiveContainer>
      {hasCloseButton && (
        <InteractiveContainer
          {...target}
          focusable={focusable}
          onPress={() => props.onClose(cta)}
          onFocusStateChanged={setCloseFocused}
          style={styles.close}
          testID="cta_close"
        >
          <Icon type={IconType.CloseTile} size={isBigScreen ? 27 : 17} color={styles.closeIcon} />
        </InteractiveContainer>
      )}
      <View style={styles.texts}>
        <ZelvoText
          textType={TextType.TileTitle}
          numberOfLines={1}
          style={[styles.text, !info && styles.aloneTitle]}
          testID="title"
        >
          {cta.title}
        </ZelvoText>
        {!!info && (
          <ZelvoText textType={TextType.TileInfo} numberOfLines={1} style={[styles.text, styles.info]}>
            {info}
          </ZelvoText>
        )}
      </View>
    </View>
  );
});
CtaTile.displayName = 'CtaTile';
