/*
 * Gives the consent screens their common page: a scrolling, centred column inside the settings
 * frame, with a spinner during a load and a failure notice with a retry. The caller spreads the
 * state of its `useScreenData` into it and passes finished rows as children.
 */
import type {ReactNode} from 'react';
import {ActivityIndicator, ScrollView, type StyleProp, type ViewStyle} from 'react-native';
import type {ScreenData} from '@/components/kit/data/useScreenData';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {PageFailure} from '@/components/pages/PageFailure';
import {SettingsDetails, type SettingsDetailsProps} from '@/components/settings/SettingsDetails';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const styles = createStyles({
  content: {
    width: '100%',
    maxWidth: isBigScreen ? 1200 : 720,
    alignSelf: 'center',
    paddingTop: dimensions.margins.xxLarge,
    paddingHorizontal: isBigScreen ? dimensions.settings.container.padding : 0,
  },
});

/**
 * `data` is left out because the caller turns it into rows itself. The frame needs to know only
 * how the load went.
 */
interface Props
  extends Pick<SettingsDetailsProps, 'title' | 'testID' | 'footerAction'>, Omit<ScreenData<unknown>, 'data'> {
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * During a load the children are not mounted at all, so state held inside them starts anew
 * afterwards. An error is shown beside the children, not in their place, so rows that are already
 * there stay.
 */
export const SettingsConsentsBaseScreen = ({
  isLoading,
  error,
  reload,
  containerStyle,
  children,
  ...frame
}: Props) => (
  <SettingsDetails {...frame}>
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={[styles.content, containerStyle]}>
      {isLoading ? <ActivityIndicator size="large" color={constColors.white} /> : children}
    </ScrollView>
    {error && <PageFailure onRetry={() => void reload()} />}
  </SettingsDetails>
);
SettingsConsentsBaseScreen.displayName = 'SettingsConsentsBaseScreen';
