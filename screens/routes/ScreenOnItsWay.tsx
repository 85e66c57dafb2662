import {useIsStackFocused} from '@/components/kit/focus';
import {HardwareBackListener} from '@/components/screen/HardwareBackListener';
import {useNavigation} from '@/foundation/hooks';
import {LoadingScreen} from '@/screens/login/LoadingScreen';

/** Stands where a screen's code is still being fetched; Back leaves it as it would leave the screen. */
export function ScreenOnItsWay() {
  const navigation = useNavigation();
  const goBack = () => {
    if (!navigation?.canGoBack()) return false;
    navigation.goBack();
    return true;
  };
  return (
    <>
      <HardwareBackListener onBackPressed={goBack} active={useIsStackFocused()} />
      <LoadingScreen />
    </>
  );
}
