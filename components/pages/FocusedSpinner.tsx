import {StyleSheet} from 'react-native';
import {FocusPrison} from '@/components/kit/swimlanes/standalone/FocusPrison';
import {isBigScreen} from '@/foundation/platform';
import {PageSpinner} from './PageSpinner';

/** For a screen that has nothing else yet: the remote control's focus waits here, and strays to no other screen. */
export const FocusedSpinner = () =>
  isBigScreen ? (
    <FocusPrison focusOnAppear style={StyleSheet.absoluteFill}>
      <PageSpinner />
    </FocusPrison>
  ) : (
    <PageSpinner />
  );
