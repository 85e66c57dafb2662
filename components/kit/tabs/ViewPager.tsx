import {Children, type ReactNode} from 'react';
import {View} from 'react-native';
import {FAR_FAR_AWAY} from '@/components/kit/layout/ResourceSavingScene';
import {createStyles} from '@/components/kit/styling/createStyles';
import {defaultStyles} from '@/components/kit/styling/defaultStyles';
import {isAndroid, isMobile} from '@/foundation/platform';

const styles = createStyles({
  // Without a basis of nothing, so that a page inside a scroll view keeps the height of its content.
  shown: {flexGrow: 1, flexShrink: 1},
  farAway: {position: 'absolute', top: FAR_FAR_AWAY},
});

const hidden = isAndroid ? styles.farAway : defaultStyles.hidden;

interface Props {
  currentPageIndex?: number | undefined;
  children?: ReactNode;
}

const ViewPagerGrosso = ({currentPageIndex = 0, children}: Props) => (
  <View style={styles.shown}>{Children.toArray(children)[currentPageIndex]}</View>
);

/** A page starts anew whenever it comes into view or leaves it. */
const ViewPagerPiccolo = ({currentPageIndex = 0, children}: Props) => (
  <View style={styles.shown}>
    {Children.toArray(children).map((page, index) => {
      const isCurrent = index === currentPageIndex;
      return (
        <View key={`viewPage ${index} ${isCurrent}`} style={isCurrent ? styles.shown : hidden}>
          {page}
        </View>
      );
    })}
  </View>
);

export const ViewPager = isMobile ? ViewPagerPiccolo : ViewPagerGrosso;
