import {useIsStackFocused} from '@/components/kit/focus';
import {PageFailure} from '@/components/pages/PageFailure';
import {EmptyBackgroundScreen} from '@/components/screen/EmptyBackgroundScreen';
import {HardwareBackListener} from '@/components/screen/HardwareBackListener';
import {useNavigation} from '@/foundation/hooks';
import {LoadingScreen} from '@/screens/login/LoadingScreen';

/**
 * Stands where a screen's code is still being fetched, or with `onRetry` has failed to come. Back leaves it as it would
 * leave the screen.
 */
export function ScreenOnItsWay({onRetry}: {onRetry?: (() => void) | undefined}) {
  const navigation = useNavigation();
  const goBack = () => {
    if (!navigation?.canGoBack()) return false;
    navigation.goBack();
    return true;
  };
  return (
    <>
      <HardwareBackListener onBackPressed={goBack} active={useIsStackFocused()} />
      {onRetry ? (
        <EmptyBackgroundScreen>
          <PageFailure isOffline onRetry={onRetry} />
        </EmptyBackgroundScreen>
      ) : (
        <LoadingScreen />
      )}
    </>
  );
}
