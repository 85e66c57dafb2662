/*
 * Lays out the subscriptions for phones and tablets. Buttons and, where purchases run by message,
 * the notice box come first, followed by the main tile. A phone then lists the other tiles below
 * each other, while a tablet hands them to TilePages, which scrolls sideways and marks the present
 * page. Both parts share one width, so the pages fit the column they stand in.
 */
import {useState} from 'react';
import {ScrollView, View, type NativeScrollEvent, type NativeSyntheticEvent} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {useExtraBottomPadding, useScreenInfo} from '@/components/kit/contexts';
import {fixFlatlistRTLOffset} from '@/components/kit/lists/basic';
import {ProgressIndicator} from '@/components/kit/media/ProgressIndicator';
import {createStyles} from '@/components/kit/styling';
import {useContentWidth, useRtl} from '@/foundation/hooks';
import {isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {PurchaseFlowType} from '@/packages/brand/current';
import {PurchaseMessageBox} from './PurchaseMessageBox';
import type {SubscriptionsViewProps} from './SubscriptionsViewProps';

const {margins} = dimensions;
/**
 * Goes together with the 50% width of the tiles in TilePages; another number needs another share.
 */
const tilesPerPage = 2;

/**
 * isTablet is read once when the module loads, so these styles do not react to later changes.
 * paged replaces the larger margin of tile, since the row already has a small margin of its own.
 */
const styles = createStyles({
  content: {alignSelf: 'center', paddingTop: margins.large},
  head: {gap: margins.medium, marginHorizontal: margins.large},
  buttons: {flexDirection: isTablet ? 'row' : 'column', justifyContent: 'center', gap: margins.medium},
  button: isTablet ? {flex: 1, maxWidth: '50%'} : {},
  // Many languages need the whole width of a phone for "Manage payment methods".
  buttonText: {letterSpacing: 0},
  tile: {marginHorizontal: margins.large},
  row: {flexGrow: 0, marginHorizontal: margins.small},
  paged: {flexGrow: 1, paddingHorizontal: margins.small},
  pages: {alignSelf: 'center', marginTop: margins.large},
  segment: {width: 8, height: 8, borderRadius: 4},
});

function TilePages({otherItems, renderTile, width}: SubscriptionsViewProps & {width: number}) {
  const isRtl = useRtl();
  const [page, setPage] = useState(0);
  // The row has margins.small on either side, and a page must be exactly as wide as what remains.
  // Otherwise the snapping of pagingEnabled and the page number worked out in follow would drift
  // apart from the pages.
  const pageWidth = width - 2 * margins.small;
  // Five items give Math.ceil(5 / 2) = 3 pages, cut as 0 to 2, 2 to 4 and 4 to 6, the last with a
  // single tile. No items give 0 pages and no indicator.
  const pages = Math.ceil(otherItems.length / tilesPerPage);
  // Rounding switches the indicator halfway between two pages: with a page width of 700, an offset
  // of 300 is still page 0 and 400 is page 1. From right to left the offset is first converted,
  // for which the largest possible offset is needed, 1400 with three pages.
  const follow = ({nativeEvent: {contentOffset}}: NativeSyntheticEvent<NativeScrollEvent>) =>
    setPage(
      Math.round(
        (isRtl ? fixFlatlistRTLOffset(contentOffset.x, (pages - 1) * pageWidth) : contentOffset.x) /
          pageWidth,
      ),
    );
  // flexBasis and maxWidth hold each tile at half a page, so a lone tile on the last page does not
  // grow across it despite its flexGrow.
  return (
    <>
      <ScrollView
        horizontal
        pagingEnabled
        bounces={false}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={200}
        onScroll={follow}
        style={styles.row}
      >
        {Array.from({length: pages}, (_, index) => (
          <View key={index} style={{flexDirection: 'row', flexGrow: 1, width: pageWidth}}>
            {otherItems
              .slice(index * tilesPerPage, (index + 1) * tilesPerPage)
              .map(item => renderTile(item, [styles.paged, {maxWidth: '50%', flexBasis: '50%'}]))}
          </View>
        ))}
      </ScrollView>
      {pages > 1 && (
        <ProgressIndicator
          numberOfPages={pages}
          currentPage={page}
          style={styles.pages}
          segmentStyle={styles.segment}
        />
      )}
    </>
  );
}

/** One tile under the other on a phone; on a tablet the main one above pages of two. */
export function SubscriptionsViewPiccolo(props: SubscriptionsViewProps) {
  const {mainItem, otherItems, buttons, renderTile} = props;
  const contentWidth = useContentWidth();
  const {height} = useScreenInfo().size;
  // Limits the column on a tablet held sideways: a content width of 1200 and a height of 800 give
  // 800. A phone uses the full content width.
  const width = isTablet ? Math.min(contentWidth, height) : contentWidth;
  const content = useExtraBottomPadding(styles.content);
  return (
    <ScrollView contentContainerStyle={[content, {width}]} bounces={false}>
      <View style={styles.head}>
        {mw.configuration.purchaseFlowType === PurchaseFlowType.Message && <PurchaseMessageBox />}
        <View style={styles.buttons}>
          {buttons.map(button => (
            <ZelvoButton
              key={button.text}
              {...button}
              style={styles.button}
              textStyle={!isTablet && styles.buttonText}
            />
          ))}
        </View>
      </View>
      {mainItem && renderTile(mainItem, styles.tile)}
      {isTablet ? (
        <TilePages {...props} width={width} />
      ) : (
        otherItems.map(item => renderTile(item, styles.tile))
      )}
    </ScrollView>
  );
}
