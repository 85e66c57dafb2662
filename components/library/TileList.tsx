/*
 * Shows library tiles under one name and chooses the component once, when the module loads: a
 * focus grid on big screens, a flat list elsewhere. Both take the same props, so callers need not
 * know which one they get.
 */
import {View} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {ListShadow, ListShadowPosition} from '@/components/kit/images/ListShadow';
import {ZelvoFlatList} from '@/components/kit/lists/basic';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {CoveringIndicator} from '@/components/payments/CoveringIndicator';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {MediaGridFocusHolder} from './MediaGridFocusHolder';
import type {TileListProps} from './TileListProps';

const styles = createStyles({content: {paddingBottom: dimensions.margins.xxxLarge}});

/**
 * The list is taken down while loading, so a reload mounts a fresh one and the old scroll position
 * is not kept. The indicator covers the gap meanwhile.
 */
function RowList<Item extends {id: string}>({
  items,
  isLoading,
  renderTile,
  onEndReached,
}: TileListProps<Item>) {
  const contentStyle = useExtraBottomPadding(styles.content);
  return (
    <View style={defaultStyles.flex1}>
      {!isLoading && (
        <ZelvoFlatList
          data={items}
          keyExtractor={({id}) => id}
          renderItem={({item}) => renderTile(item)}
          onEndReached={() => onEndReached?.()}
          contentContainerStyle={contentStyle}
          showsVerticalScrollIndicator={false}
          overScrollMode="never"
        />
      )}
      <ListShadow direction={ListShadowPosition.Bottom} />
      <CoveringIndicator visible={isLoading} />
    </View>
  );
}

/** A grid on big screens, wide rows under the finger. */
export const TileList = isBigScreen ? MediaGridFocusHolder : RowList;
