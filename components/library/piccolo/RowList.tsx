import {View} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {ListShadow, ListShadowPosition} from '@/components/kit/images/ListShadow';
import {ZelvoFlatList} from '@/components/kit/lists/basic';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {PageSpinner} from '@/components/pages/PageSpinner';
import {dimensions} from '@/foundation/ui/dimensions';
import {EmptyList} from '../EmptyList';
import type {TileListProps} from '../TileListProps';

const styles = createStyles({content: {paddingBottom: dimensions.margins.xxxLarge}});

/** Wide rows, one under the other. */
export function RowList<Item extends {id: string}>(props: TileListProps<Item>) {
  const {items, isLoading, renderTile, onEndReached} = props;
  const contentStyle = useExtraBottomPadding(styles.content);
  if (isLoading) return <PageSpinner />;
  return (
    <View style={defaultStyles.flex1}>
      <ZelvoFlatList
        data={items}
        keyExtractor={({id}) => id}
        renderItem={({item}) => renderTile(item)}
        onEndReached={() => onEndReached?.()}
        contentContainerStyle={contentStyle}
        showsVerticalScrollIndicator={false}
        overScrollMode="never"
      />
      {items.length === 0 && <EmptyList onRetry={props.onRetry} />}
      <ListShadow direction={ListShadowPosition.Bottom} />
    </View>
  );
}
