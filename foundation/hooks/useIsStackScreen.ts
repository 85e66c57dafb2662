import {useNavigation, useRoute} from './navigation';

/** Whether the calling screen was pushed onto a stack. */
export const useIsStackScreen = (): boolean => {
  const state = useNavigation()?.getState();
  const route = useRoute();
  return state?.type === 'stack' && state.routes.findIndex(({key}) => key === route?.key) > 0;
};
