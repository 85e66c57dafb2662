import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {Animated} from 'react-native';
import {IconPosition, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {useScreenInfo} from '@/components/kit/contexts';
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import type {FocusParentProps} from '@/foundation/focus';
import {isTV} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {RelatedRecommendationsView} from './RelatedRecommendationsView';
import {SectionView} from './SectionView';

const seeMoreHeight = 80;

const exitEdges = [Direction.Left, Direction.Right, Direction.Down];

const styles = createStyles({
  // Into the empty end of the row above, so that it stands whole on the first page.
  seeMore: {
    height: seeMoreHeight,
    marginTop: -dimensions.margins.xxLarge,
    alignItems: 'center',
    justifyContent: 'center',
  },
  page: {justifyContent: 'center'},
  underContent: {marginBottom: dimensions.margins.huge},
});

interface Props {
  recommendations: readonly MediaObject[];
  buttonAnimatedOpacity: Animated.Value;
  onOpen: () => void;
  onClose: () => void;
  onContentParentReady: FocusParentProps['onReady'];
}

/** On a television a page of its own, behind a "See more" button; under a mouse just the last row. */
export const RelatedSectionGrosso = memo(function RelatedSectionGrosso(props: Props) {
  const {recommendations, buttonAnimatedOpacity, onOpen, onClose, onContentParentReady} = props;
  const {t} = useTranslation();
  const {height} = useScreenInfo().size;
  return (
    <>
      {isTV && (
        <Animated.View style={[styles.seeMore, {opacity: buttonAnimatedOpacity}]}>
          <ZelvoButton
            text={t('mediaDetails.seeMore')}
            theme={ZelvoButtonTheme.Secondary}
            icon={{type: IconType.SlimArrowDown, position: IconPosition.RIGHT}}
            scrollOnFocus={false}
            onFocus={onOpen}
            onPress={onOpen}
          />
        </Animated.View>
      )}
      <SectionView
        title={t('mediaDetails.related')}
        debugName="MediaDetails.RelatedSection"
        trapFocus={isTV}
        trapExitEdges={exitEdges}
        onFocusTrapped={onClose}
        onReady={onContentParentReady}
        style={isTV ? [styles.page, {height, marginTop: 0}] : styles.underContent}
      >
        <RelatedRecommendationsView recommendations={recommendations} />
      </SectionView>
    </>
  );
});
