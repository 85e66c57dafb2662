import {Fragment, useMemo, type ReactNode} from 'react';
import {ScrollView, View, type StyleProp, type ViewStyle} from 'react-native';
import {useStyles} from '@/components/kit/styling';
import {ListItem, type ListItemProps} from './ListItem';
import {listStyles} from './listStyles';

/** A row, or something of the caller's own in its place. */
export type ListViewItem = ListItemProps | {id: string; component: ReactNode};

export interface ListViewProps {
  items: readonly ListViewItem[];
  containerStyle?: StyleProp<ViewStyle>;
  itemContainerStyle?: StyleProp<ViewStyle>;
}

/** A menu that scrolls from top to bottom. */
export function ListView({items, containerStyle, itemContainerStyle}: ListViewProps) {
  const styles = useStyles(listStyles);
  const rows = useMemo(
    () =>
      items.map(item =>
        'component' in item ? (
          <Fragment key={item.id}>{item.component}</Fragment>
        ) : (
          <ListItem {...item} key={item.id} defaultContainerStyle={itemContainerStyle} />
        ),
      ),
    [items, itemContainerStyle],
  );
  return (
    <View style={[styles.list, containerStyle]}>
      <ScrollView showsVerticalScrollIndicator={false} alwaysBounceVertical={false}>
        {rows}
      </ScrollView>
    </View>
  );
}
ListView.displayName = 'ListView';
