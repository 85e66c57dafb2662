/*
 * Layers a picture, a gradient in the theme's colour and, on mobile, a further fade; the later
 * layers lie over the earlier ones. The retry hook supplies the props of the image and reports
 * back through callbacks, which switch the spinner on and off. Colours come from the theme, while
 * their positions are fixed per kind of screen.
 */
import {memo} from 'react';
import {ActivityIndicator, Image, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {BannerFade} from '@/components/banners/views/BannerFade';
import {GradientFill} from '@/components/kit/images';
import {StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {
  defaultImageRetryPeriod,
  defaultMaxImageRetries,
  useDelayedLoading,
  useImageRetry,
} from '@/foundation/hooks';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {low, xlow, xxhigh} = dimensions.opacity;

// From the bottom up.
const locations = isBigScreen ? [0.05, 0.525, 1] : [0.05, 0.62, 1];

/**
 * Each colour belongs to the location with the same index, so both lists need three entries on
 * either kind of screen. The first, the plain core colour, sits at 0.05 from the bottom.
 */
const stylesUpdater = new StylesUpdater(({mediaDetailsScreen: {poster}}) => {
  const core = poster.gradientCore;
  return {
    core,
    colors: isBigScreen
      ? [core, transparent(core, xxhigh), transparent(core, xlow)]
      : [core, transparent(core, 0), transparent(core, low)],
  };
});

interface PictureProps {
  imageUri: string;
  maxRetries?: number | undefined;
  /** Milliseconds. */
  retryPeriod?: number | undefined;
  imageResizeMode?: 'contain' | 'cover' | undefined;
}

function RetriedPicture({
  imageUri,
  maxRetries = defaultMaxImageRetries,
  retryPeriod = defaultImageRetryPeriod,
  imageResizeMode = 'cover',
}: PictureProps) {
  const {loading, startLoading, stopLoading} = useDelayedLoading(retryPeriod);
  // Loading ends on success and also when the retries run out, so the spinner does not outlive a
  // picture that never comes.
  const image = useImageRetry({
    imageUri,
    maxRetries,
    retryPeriod,
    onLoadStart: startLoading,
    onLoadSucceed: stopLoading,
    onMaxRetryExceeded: stopLoading,
  });
  return (
    <>
      <Image {...image} resizeMode={imageResizeMode} style={StyleSheet.absoluteFill} />
      {loading && isMobile && <ActivityIndicator size="large" style={StyleSheet.absoluteFill} />}
    </>
  );
}

/** The picture at the top of the details, fading into the screen. */
export const BackgroundPoster = memo(function BackgroundPoster({
  style,
  ...picture
}: PictureProps & {style?: StyleProp<ViewStyle>}) {
  const {core, colors} = useStyles(stylesUpdater);
  // An empty address mounts no picture, so no load or retry begins for it, but the gradient is
  // still drawn. Touches pass through all the layers to what lies beneath.
  return (
    <View style={style} pointerEvents="none">
      {picture.imageUri !== '' && <RetriedPicture {...picture} />}
      <GradientFill colors={colors} locations={locations} />
      {isMobile && <BannerFade color={core} />}
    </View>
  );
});
