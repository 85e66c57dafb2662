import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {FocusParent} from '@/components/kit/focus';
import {MediaGrid, type MediaGridProps} from '@/components/kit/grids/media/MediaGrid';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {mediaTileMargin, posterVerticalDisplacement} from '@/components/kit/tiles';
import {useFunction} from '@/foundation/hooks';
import {isBigScreen, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {PageFailure} from './PageFailure';

const {margins, screen} = dimensions;
export const screenGridMargin = isBigScreen ? screen.container.paddingHorizontal : 0;

/** Leaves a focused tile the room to grow. */
export const screenGridInsets = isBigScreen
  ? {top: posterVerticalDisplacement, bottom: margins.xxLarge, left: -mediaTileMargin}
  : {bottom: margins.small};

const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    clipped: {flex: 1, alignSelf: 'stretch', overflow: 'hidden', paddingHorizontal: screenGridMargin},
    notice: {
      ...StyleSheet.absoluteFill,
      justifyContent: 'center',
      paddingBottom: '10%',
      pointerEvents: 'none',
    },
    text: {color: defaultColors.text, textAlign: 'center'},
  }),
);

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
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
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
          minimumSpacing={isTablet ? margins.large : undefined}
          style={useExtraBottomPadding(defaultStyles.flex1)}
          {...props}
          {...{onNewData, onFailure}}
        />
      </FocusParent>
      {outcome === 'failed' && <PageFailure onRetry={() => setAttempt(attempt + 1)} />}
      {outcome === 'empty' && (
        <View style={styles.notice} testID="grid_empty">
          <ZelvoText textType={TextType.Body} style={styles.text}>
            {t('search.noResults')}
          </ZelvoText>
        </View>
      )}
    </View>
  );
}
