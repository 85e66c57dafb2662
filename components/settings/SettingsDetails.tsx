/*
 * Builds the common frame of a settings sub-screen around its children: screen headers, an
 * optional text bar with a panel above it, and an optional footer button. Big screens embed the
 * frame and show the bar alone; other devices lay panel and bar over a double background. The
 * title fills both screen headers unless the caller passes header props of its own.
 */
import type {ComponentProps, ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {DoubleBackground} from '@/components/kit/layout';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useTestID} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {useLocalized} from '@/i18n';
import {FooterAction, type FooterActionProps} from './FooterAction';
import {SettingsTextBar, type BarText} from './SettingsTextBar';

/**
 * Used when a bar has no explicit height.
 */
const defaultOverlap = 25;

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    screenHeader: {backgroundColor: settingsScreen.headerBackground},
    container: {flex: 1, justifyContent: 'flex-start'},
    header: {alignItems: 'center', marginTop: 50, marginBottom: 60},
  }),
);

type ScreenProps = ComponentProps<typeof ZelvoScreen>;

export interface SettingsDetailsProps {
  title: string;
  /** Above the text bar of phones and tablets. */
  header?: ReactNode;
  headerStyle?: StyleProp<ViewStyle>;
  barText?: BarText | undefined;
  barHeight?: number | undefined;
  footerAction?: FooterActionProps | undefined;
  /** In place of the screen headers that are made of the title. */
  mobileHeader?: ScreenProps['mobileHeaderProps'];
  bigScreenHeader?: ScreenProps['bigScreenHeaderProps'];
  onBackButtonPressed?: (() => boolean) | undefined;
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string | undefined;
  children?: ReactNode;
}

/** The frame of every settings sub-screen: a screen of its own under the finger, a pane on big screens. */
export function SettingsDetails(props: SettingsDetailsProps) {
  // The header is used only off big screens; there barText alone is enough to bring up the double
  // background, and so is a header alone.
  const {title, header, headerStyle, barText, barHeight, footerAction, children} = props;
  const styles = useStyles(stylesUpdater);
  const {toUpperCase} = useLocalized();
  const testID = useTestID(props, 'SettingsDetails') || 'screen_settings_details';
  // The caller's containerStyle is applied after this one, so it wins where both set the same
  // property.
  const containerStyle = useExtraBottomPadding(styles.container);
  // An empty string gives no bar, but an empty array is truthy and gives one without text.
  const bar = barText ? <SettingsTextBar text={barText} height={barHeight} /> : null;
  const panel = header ? <View style={[styles.header, headerStyle]}>{header}</View> : null;

  // With a bar, the overlap is half its given height, so a barHeight of 60 gives 30, and without a
  // height it is 25. A panel without a bar passes no overlap. When neither exists, the other
  // branch renders the null bar, which shows nothing.
  return (
    <ZelvoScreen
      testID={testID}
      embedded={isBigScreen}
      showLiveChat
      showBigScreenHeader
      mobileHeaderProps={props.mobileHeader ?? {title, style: styles.screenHeader}}
      bigScreenHeaderProps={props.bigScreenHeader ?? {title: toUpperCase(title), style: styles.screenHeader}}
      onBackButtonPressed={props.onBackButtonPressed}
    >
      <View style={[containerStyle, props.containerStyle]}>
        {!isBigScreen && (panel || bar) ? (
          <DoubleBackground
            topChild={panel}
            bottomChild={bar}
            overlap={bar ? (barHeight === undefined ? defaultOverlap : barHeight / 2) : undefined}
          />
        ) : (
          bar
        )}
        {children}
        {footerAction && <FooterAction {...footerAction} />}
      </View>
    </ZelvoScreen>
  );
}
