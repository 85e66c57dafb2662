import type {ReactNode} from 'react';
import {ActivityIndicator, ScrollView, type StyleProp, type ViewStyle} from 'react-native';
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

interface Props extends Pick<SettingsDetailsProps, 'title' | 'testID' | 'footerAction'> {
  loading?: boolean;
  /** After a failure. */
  onRetry?: (() => void) | undefined;
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export const SettingsConsentsBaseScreen = ({
  loading = true,
  onRetry,
  containerStyle,
  children,
  ...frame
}: Props) => (
  <SettingsDetails {...frame}>
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={[styles.content, containerStyle]}>
      {loading ? <ActivityIndicator size="large" color={constColors.white} /> : children}
    </ScrollView>
    {onRetry && !loading && <PageFailure onRetry={onRetry} />}
  </SettingsDetails>
);
SettingsConsentsBaseScreen.displayName = 'SettingsConsentsBaseScreen';
