/*
 * Draws the small labels and the progress bar that go with a media item's details. The labels and
 * the bar take their look from one themed style sheet, which is built from the current colours and
 * read through a hook. Both recording labels decide for themselves whether there is anything to
 * tell and draw nothing otherwise, so a caller can place them unconditionally. The bar instead
 * keeps its place on the page even without a value.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {MiniProgressBar} from '@/components/kit/media';
import {createStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import type {RecordingLimitations} from '@/components/recording/useRecording';
import {RecordingErrorCode} from '@/foundation/domain';
import {isBigScreen} from '@/foundation/platform';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {formatRecordingLimitations} from './infoTexts';

const {margins, infoView} = dimensions;

/**
 * Shared by the error and limitations styles. The const assertion keeps 'flex-start' and 'hidden'
 * as literal types, which the style types demand; as plain strings they would not fit.
 */
const label = {
  alignSelf: 'flex-start',
  marginVertical: margins.xsmall,
  paddingHorizontal: margins.small,
  paddingVertical: margins.xsmall,
  borderRadius: RADIUS,
  overflow: 'hidden',
} as const;

const stylesUpdater = new StylesUpdater(({defaultColors, label: {error: errorLabel}, recordingLimitations}) =>
  createStyles({
    error: {...label, color: errorLabel.text, backgroundColor: errorLabel.background},
    limitations: {
      ...label,
      color: recordingLimitations.text,
      backgroundColor: recordingLimitations.background,
    },
    progress: {
      height: infoView.progressBarHeight + infoView.progressBarPaddingTop,
      paddingTop: infoView.progressBarPaddingTop,
      width: isBigScreen ? infoView.progressBarWidth : '100%',
    },
    bar: {height: infoView.progressBarHeight},
    // Of what nobody has begun this is all there is.
    rest: transparent(defaultColors.text, dimensions.opacity.xxlow),
  }),
);

export const ErrorLabel = ({children}: {children: ReactNode}) => (
  <ZelvoText textType={TextType.LabelCondensed} style={useStyles(stylesUpdater).error}>
    {children}
  </ZelvoText>
);

export function RecordingErrorLabel({errorCode}: {errorCode: RecordingErrorCode | undefined}) {
  const {t} = useTranslation();
  // Only an exceeded quota is told to the viewer; undefined and the other codes draw nothing.
  if (errorCode !== RecordingErrorCode.QuotaExceeded) return null;
  return <ErrorLabel>{t('mediaDetails.recordingError.quotaExceeded')}</ErrorLabel>;
}

export function RecordingLimitationsLabel(limitations: RecordingLimitations) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // Both hooks have run before the early return below, so their order stays the same whether or
  // not there is text.
  const text = formatRecordingLimitations(limitations, t);
  if (!text) return null;
  return (
    <ZelvoText numberOfLines={4} textType={TextType.Body} style={styles.limitations}>
      {text}
    </ZelvoText>
  );
}

interface ProgressProps {
  progress: number | undefined;
  containerStyle?: StyleProp<ViewStyle>;
}

export function MiniProgressBarView({progress, containerStyle}: ProgressProps) {
  const styles = useStyles(stylesUpdater);
  // The container is drawn even when progress is undefined, which keeps its height in the layout.
  // The test is against undefined and not for truth, so a progress of 0 still draws an empty bar.
  return (
    <View style={[styles.progress, containerStyle]} testID="progress_bar">
      {progress !== undefined && (
        <MiniProgressBar progress={progress} backgroundColor={styles.rest} style={styles.bar} />
      )}
    </View>
  );
}
