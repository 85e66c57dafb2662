/*
 * Puts the login spinner on an empty background, with no state or props of its own.
 */
import {Spinner} from '@/components/login/Spinner';
import {EmptyBackgroundScreen} from '@/components/screen/EmptyBackgroundScreen';

export const LoadingScreen = () => (
  <EmptyBackgroundScreen>
    <Spinner />
  </EmptyBackgroundScreen>
);
