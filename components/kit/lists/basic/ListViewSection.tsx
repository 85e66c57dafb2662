import {memo, useMemo} from 'react';
import {View, type StyleProp, type TextStyle} from 'react-native';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {listStyles} from './listStyles';
import {ListView, type ListViewProps} from './ListView';

interface Props extends ListViewProps {
  title?: string | undefined;
  titleStyle?: StyleProp<TextStyle>;
}

/** A menu under a title. */
export const ListViewSection = memo(function ListViewSection({
  containerStyle,
  itemContainerStyle,
  title,
  titleStyle,
  items,
}: Props) {
  const styles = useStyles(listStyles);
  const rowStyle = useMemo(
    // A button brings its own room at the sides.
    () => (isBigScreen ? itemContainerStyle : [styles.sectionRow, itemContainerStyle]),
    [styles.sectionRow, itemContainerStyle],
  );
  return (
    <View style={containerStyle}>
      {title ? (
        <ZelvoText
          upperCase={isBigScreen}
          textType={TextType.SideMenuHeadline}
          style={[styles.sectionTitle, titleStyle]}
        >
          {title}
        </ZelvoText>
      ) : null}
      <ListView items={items} itemContainerStyle={rowStyle} />
    </View>
  );
});
ListViewSection.displayName = 'ListViewSection';
