/*
 * Shows the showings as a horizontal row inside a popup, where the focused place is fixed and the
 * tiles travel past it. The items feed the row through a data fetcher, and createTile turns each
 * of them into a tile. A press reaches the tile through its ref handle and ends in choose, which
 * opens the details and then closes the popup.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {useDataFetcherFactoryFromArray} from '@/components/kit/data';
import {Popup, popupNegativeActions} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {StandaloneSwimlane, type CreateAnimatedTile} from '@/components/kit/swimlanes';
import {useFunction} from '@/foundation/hooks';
import type {EventItem, EventSelectorContentProps} from './EventItem';
import {itemHeight, itemMargin, itemWidth} from './eventItemSize';
import {EventSelectorTileGrosso} from './EventSelectorTileGrosso';
import {useChooseEvent} from './useChooseEvent';

/**
 * The margin belongs to the slot because the tile carries it as padding at its end.
 */
const slotWidth = itemWidth + itemMargin;
/**
 * Five slots wide. With slots of 200 the row takes 1000 and the left inset is (1000 - 200) / 2 =
 * 400, which leaves two places free before the focused one.
 */
const rowWidth = 5 * slotWidth;
/** The focused event stands in the middle place, and the row moves under it. */
const insets = {top: 0, right: 0, bottom: 0, left: Math.floor((rowWidth - slotWidth) / 2)};

const styles = createStyles({
  content: {width: '100%', height: itemHeight, alignItems: 'center', justifyContent: 'center'},
  row: {width: rowWidth, height: itemHeight, overflow: 'hidden'},
});

/** For the remote control: a popup with a row of channels. */
export function EventSelectorContentGrosso(props: EventSelectorContentProps) {
  const {items, onClose} = props;
  const {t} = useTranslation();
  const choose = useChooseEvent(props);
  const dataFetcherFactory = useDataFetcherFactoryFromArray(items);
  // The row gets a function of the focus state rather than an element, so one item can be drawn
  // both resting and focused. The refHandler must go down to the tile, as it receives the handle
  // whose onPress the row can call.
  const createTile: CreateAnimatedTile<EventItem> = useFunction(({data, onMount}, {refHandler}) => {
    const Tile = (focused: boolean) => (
      <EventSelectorTileGrosso
        ref={refHandler}
        item={data}
        focused={focused}
        onChoose={choose}
        onMount={onMount}
      />
    );
    return Tile;
  });
  return (
    <Popup
      visible
      title={t('common.selectEvent')}
      actions={popupNegativeActions}
      negativeLabel={t('common.close')}
      onClose={onClose}
    >
      <View style={styles.content}>
        <View style={styles.row}>
          <StandaloneSwimlane<EventItem>
            debugName="EventSelectorSwimlane"
            dataFetcherFactory={dataFetcherFactory}
            createTile={createTile}
            width={rowWidth}
            insets={insets}
            itemWidth={slotWidth}
            itemHeight={itemHeight}
            fixedFocus
            focusOnAppear
          />
        </View>
      </View>
    </Popup>
  );
}
