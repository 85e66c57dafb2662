import {useFunction, useNavigation} from '@/foundation/hooks';

/** Goes back, but only from this screen: one Back key may reach both a dialog and the screen under it. */
export function useLeaveScreen(beforeLeaving?: () => void): () => void {
  const navigation = useNavigation();
  return useFunction(() => {
    if (!navigation?.isFocused()) return;
    beforeLeaving?.();
    if (navigation.canGoBack()) navigation.goBack();
  });
}
