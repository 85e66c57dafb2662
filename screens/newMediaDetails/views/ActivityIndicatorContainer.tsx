/*
 * Fades its children in once loading is over and the section is entered, and shows a spinner while
 * an entered section still loads. The children are rendered in either case, merely at opacity 0,
 * so they mount and take up room before they can be seen.
 */
import type {ReactNode} from 'react';
import {ActivityIndicator, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {createStyles} from '@/components/kit/styling';
import {opacityChangeDuration, sectionOpacityChangeDuration} from '../sections/sectionLayout';
import {useIsSectionEntered, type SectionNotifier} from '../sections/SectionNotifier';

interface Props {
  loading: boolean;
  style?: StyleProp<ViewStyle>;
  /** With it nothing shows while the section is out of view. */
  transitionStateChangeNotifier?: SectionNotifier | undefined;
  children?: ReactNode;
}

/**
 * The spinner lies over the whole content, so it must let touches and clicks through.
 */
const styles = createStyles({
  spinner: {...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'none'},
  content: {flexGrow: 1},
});

/** A spinner that gives way to the content. */
export function ActivityIndicatorContainer({loading, style, transitionStateChangeNotifier, children}: Props) {
  const isEntered = useIsSectionEntered(transitionStateChangeNotifier);
  // Content tied to a section fades at the pace of the sections; elsewhere it uses the general
  // duration.
  const duration = transitionStateChangeNotifier ? sectionOpacityChangeDuration : opacityChangeDuration;
  return (
    <View style={style}>
      <FadingView opacity={isEntered && !loading ? 1 : 0} duration={duration} style={styles.content}>
        {children}
      </FadingView>
      {isEntered && loading && <ActivityIndicator size="large" style={styles.spinner} />}
    </View>
  );
}
