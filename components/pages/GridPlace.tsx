import {useState, type ReactNode} from 'react';
import {View} from 'react-native';
import {DataFetcherState} from '@/components/kit/data';
import {FocusParent} from '@/components/kit/focus';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {EmptyNotice} from './EmptyNotice';
import {PageFailure} from './PageFailure';

const {screen} = dimensions;
export const screenGridMargin = isBigScreen ? screen.container.paddingHorizontal : 0;

const styles = createStyles({
  clipped: {flex: 1, alignSelf: 'stretch', overflow: 'hidden', paddingHorizontal: screenGridMargin},
});

interface Props {
  hasHeader: boolean;
  /** Draws the grid, which reports its state. */
  renderGrid: (onDataFetcherStateChanged: (state: DataFetcherState) => void) => ReactNode;
}

/** The rest of a screen, filled by a grid; it says why when there are no tiles. */
export function GridPlace({hasHeader, renderGrid}: Props) {
  const [state, setState] = useState(DataFetcherState.Initializing);
  const [attempt, setAttempt] = useState(0);
  const hasFailed = state === DataFetcherState.Failed;
  const isEmpty = state === DataFetcherState.NoData;
  return (
    <View style={styles.clipped} testID="loader">
      {/* Without tiles it could not show the focus. */}
      <FocusParent key={attempt} active={hasHeader || !(hasFailed || isEmpty)} style={defaultStyles.flex1}>
        {renderGrid(setState)}
      </FocusParent>
      {hasFailed && <PageFailure onRetry={() => setAttempt(attempt + 1)} />}
      {isEmpty && <EmptyNotice />}
    </View>
  );
}
