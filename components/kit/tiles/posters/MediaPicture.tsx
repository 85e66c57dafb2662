/*
 * Shows an item's picture, or a placeholder when the picture is blocked, absent, unusable or has
 * failed to load. A load error sets a failed state, which swaps the image for the placeholder and
 * starts a wait for the servers. When that wait calls back, the state is cleared and the image is
 * mounted anew, which starts another load. The placeholder is the caller's own rendering if given,
 * otherwise an icon.
 */
import {memo, useEffect, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {MediaType} from '@/foundation/domain';
import {useAdaptedState, useFunction} from '@/foundation/hooks';
import {Reattempts} from '@/foundation/http/Reattempts';
import {isIOS, isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {isSourceCorrect, type ImageSource} from './imageSource';
import {ZelvoFastImage} from './ZelvoFastImage';
import type {ZelvoFastImageProps} from './ZelvoFastImageProps';

const stylesUpdater = new StylesUpdater(({columnTile}) =>
  createStyles({
    fill: {width: '100%', height: '100%'},
    placeholder: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: columnTile.poster.placeholder.background,
    },
    icon: columnTile.poster.placeholder.icon,
  }),
);

/**
 * The order of the checks matters: a blocked item shows ParentalControl even if the caller has
 * given an icon of its own. An undefined media type falls through to PlaceholderVOD.
 */
function getPlaceholderIcon({mediaType, isBlocked, customPlaceholderIcon}: Props): IconType {
  if (isBlocked) return IconType.ParentalControl;
  if (customPlaceholderIcon) return customPlaceholderIcon;
  if (mediaType === 'credits') return IconType.Placeholder;
  return mediaType === MediaType.Event ? IconType.PlaceholderTV : IconType.PlaceholderVOD;
}

interface Props extends Pick<
  ZelvoFastImageProps,
  'resizeMode' | 'onLoadStart' | 'onLoadEnd' | 'onLoad' | 'onError' | 'testID'
> {
  source?: ImageSource | undefined;
  mediaType?: MediaType | 'credits' | undefined;
  /** By parental control: the picture is not even loaded. */
  isBlocked?: boolean | undefined;
  iconSize?: number | undefined;
  iconColor?: string | undefined;
  customPlaceholderIcon?: IconType | undefined;
  /** In place of an icon. */
  renderPlaceholder?: (() => ReactNode) | undefined;
}

/** The picture of an item, filling its box, or a placeholder where there is none to be seen. */
export const MediaPicture = memo(function MediaPicture(props: Props) {
  const {source, isBlocked = false, renderPlaceholder, testID} = props;
  const {resizeMode = isIOS || isWeb ? 'contain' : 'center', iconSize = dimensions.tile.iconHeight} = props;
  const styles = useStyles(stylesUpdater);
  // Failure belongs to one source: adapting the state gives false, so that the next picture gets
  // its own attempt.
  const [hasFailed, setFailed] = useAdaptedState(source, false, () => false);
  const handleError = useFunction(() => {
    Log.info('MediaPicture', 'MediaPicture: failed to fetch picture');
    setFailed(true);
    props.onError?.();
  });
  useEffect(() => {
    if (!hasFailed) return undefined;
    const reattempts = new Reattempts();
    reattempts.awaitServers(() => setFailed(false));
    // Runs on unmount and whenever the flag changes, so one wait is ended before another can
    // begin.
    return () => reattempts.end();
  }, [hasFailed, setFailed]);

  if (source && !isBlocked && !hasFailed && isSourceCorrect(source)) {
    // The two handlers below are spread in only when set, so the image does not get them as an
    // explicit undefined.
    const {onLoadStart, onLoadEnd, onLoad} = props;
    return (
      <ZelvoFastImage
        {...{source, resizeMode, testID, onLoad}}
        {...(onLoadStart && {onLoadStart})}
        {...(onLoadEnd && {onLoadEnd})}
        onError={handleError}
        style={styles.fill}
      />
    );
  }
  return (
    <View style={styles.placeholder} testID={testID}>
      {renderPlaceholder ? (
        renderPlaceholder()
      ) : (
        <Icon type={getPlaceholderIcon(props)} size={iconSize} color={props.iconColor ?? styles.icon} />
      )}
    </View>
  );
});
MediaPicture.displayName = 'MediaPicture';
