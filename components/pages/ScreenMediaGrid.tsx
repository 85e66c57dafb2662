import {useState} from 'react';
import {View} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {FocusParent} from '@/components/kit/focus';
import {MediaGrid, type MediaGridProps} from '@/components/kit/grids/media/MediaGrid';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {mediaTileMargin, posterVerticalDisplacement} from '@/components/kit/tiles';
import {useFunction} from '@/foundation/hooks';
import {isBigScreen, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {EmptyNotice} from './EmptyNotice';
import {PageFailure} from './PageFailure';

const {margins, screen} = dimensions;
export const screenGridMargin = isBigScreen ? screen.container.paddingHorizontal : 0;

/** Leaves a focused tile the room to grow. */
export const screenGridInsets = isBigScreen
  ? {top: posterVerticalDisplacement, bottom: margins.xxLarge, left: -mediaTileMargin}
  : {bottom: margins.small};

const styles = createStyles({
  clipped: {flex: 1, alignSelf: 'stretch', overflow: 'hidden', paddingHorizontal: screenGridMargin},
});

type Outcome = 'filled' | 'empty' | 'failed';

/** How the first page of the present content has ended. */
function useFirstPage({dataSource, queryOptions}: MediaGridProps, attempt: number) {
  const content = [dataSource, queryOptions, attempt];
  const [last, setLast] = useState<{content: unknown[]; outcome: Outcome}>();
  const outcome = last?.content.every((part, index) => part === content[index]) ? last.outcome : undefined;
  const report = (next: Outcome) => {
    if (outcome !== 'filled') setLast({content, outcome: next});
  };
  return {outcome, report};
}

/** A media grid that fills the rest of a screen, and says why when it has no tiles. */
export function ScreenMediaGrid(props: MediaGridProps) {
  const [attempt, setAttempt] = useState(0);
  const {outcome, report} = useFirstPage(props, attempt);
  const onNewData = useFunction((media: readonly MediaObject[]) => {
    report(media.length > 0 ? 'filled' : 'empty');
    props.onNewData?.(media);
  });
  const onFailure = useFunction(() => report('failed'));
  const isBlank = outcome === 'empty' || outcome === 'failed';

  return (
    <View style={styles.clipped} testID="loader">
      {/* Without tiles it could not show the focus. */}
      <FocusParent active={!isBlank || props.HeaderComponent !== undefined} style={defaultStyles.flex1}>
        <MediaGrid
          key={attempt}
          contentInset={screenGridInsets}
          maximumSpacing={isTablet ? 1 : undefined}
          style={useExtraBottomPadding(defaultStyles.flex1)}
          {...props}
          {...{onNewData, onFailure}}
        />
      </FocusParent>
      {outcome === 'failed' && <PageFailure onRetry={() => setAttempt(attempt + 1)} />}
      {outcome === 'empty' && <EmptyNotice />}
    </View>
  );
}
