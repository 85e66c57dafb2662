/*
 * Lists the members of IconType, each in a box with its name, its value and the drawn icon. The
 * story's size and shadow are passed down unchanged to every icon, so one argument changes the
 * whole list.
 */
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {ZelvoFlatList} from '@/components/kit/lists/basic';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/palette';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {defineStory} from './defineStory';

const {margins} = dimensions;

/**
 * Made once from constant colours, so the boxes stay the same when the palette changes.
 */
const styles = createStyles({
  row: {justifyContent: 'space-between'},
  box: {
    width: 320,
    minHeight: 150,
    margin: margins.large,
    borderRadius: 10,
    backgroundColor: constColors.gray,
  },
  title: {padding: margins.small, borderRadius: 10, backgroundColor: constColors.white},
  text: {color: constColors.black, textAlign: 'center'},
  icon: {flex: 1, minHeight: 50, padding: margins.medium, alignItems: 'center', justifyContent: 'center'},
});

interface Args {
  shadow: boolean;
  size: number;
}

/**
 * The name and type are split off, and what remains goes to the icon. With ignoreRtl each icon is
 * shown as drawn, whatever the reading direction.
 */
const IconStory = ({name, type, ...args}: Args & {name: string; type: IconType}) => (
  <View style={styles.box}>
    <View style={styles.title}>
      <ZelvoText textType={TextType.CalloutSmall} style={styles.text}>{`IconType.${name}`}</ZelvoText>
      <ZelvoText textType={TextType.CalloutSmallRegular} style={styles.text}>
        {type}
      </ZelvoText>
    </View>
    <View style={styles.icon}>
      <Icon {...args} type={type} ignoreRtl />
    </View>
  </View>
);

/**
 * The column count and the row style are added together, since a FlatList accepts
 * columnWrapperStyle only with several columns.
 */
const IconsStories = ({args}: {args: Args}) => (
  <ZelvoFlatList
    data={Object.entries(IconType)}
    keyExtractor={([name]) => name}
    renderItem={({item: [name, type]}) => <IconStory {...args} {...{name, type}} />}
    {...(isBigScreen && {numColumns: 3, columnWrapperStyle: styles.row})}
  />
);

export const iconStory = defineStory<Args>({
  title: 'Icon',
  Component: IconsStories,
  getBase: () => ({shadow: false, size: 40}),
  variants: {default: {}, ShadowOn: {shadow: true}},
});
