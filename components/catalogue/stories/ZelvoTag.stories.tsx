/*
 * Shows one tag of each type in a scrolling list, all with the same size and position. The
 * variants are generated from two lists, and a helper supplies text for the types that get their
 * own.
 */
import {ScrollView, View} from 'react-native';
import {TagPosition, TagTypes} from '@/components/kit/tiles/tags/Tags';
import {TagSize} from '@/components/kit/tiles/tags/tagSizes';
import {ZelvoTag} from '@/components/kit/tiles/tags/ZelvoTag';
import {DateUtils} from '@/foundation/core/dates/DateUtils';
import {defineStory} from './defineStory';
import {storyContainer} from './storyPieces';

/**
 * Combined with the positions below, this gives 4 × 3 = 12 variants. The controls offer all values
 * of both enums.
 */
const sizes = [TagSize.Small, TagSize.Big, TagSize.Title, TagSize.Poster];
const positions = [TagPosition.Default, TagPosition.Title, TagPosition.Poster];

/**
 * Two types get a text; the rest get undefined. The date comes from a fixed instant, so the tag
 * does not change from one day to the next.
 */
function getCustomText(type: TagTypes): string | undefined {
  if (type === TagTypes.DateTime) return DateUtils.formatDate(new Date(1_777_777_777_777), 'DD/MM/YYYY');
  return type === TagTypes.PcRating ? 'PG-15' : undefined;
}

export const zelvoTagStory = defineStory<{size: TagSize; position: TagPosition}>({
  title: 'ZelvoTag',
  Component: ({args}) => (
    <ScrollView>
      {Object.values(TagTypes).map(type => (
        <View key={type} style={storyContainer}>
          <ZelvoTag {...args} tag={{type, customText: getCustomText(type)}} />
        </View>
      ))}
    </ScrollView>
  ),
  controls: {
    position: {kind: 'radio', options: Object.values(TagPosition)},
    size: {kind: 'radio', options: Object.values(TagSize)},
  },
  // The same pair as the first generated variant.
  getBase: () => ({size: TagSize.Small, position: TagPosition.Default}),
  variants: Object.fromEntries(
    sizes.flatMap(size =>
      positions.map(position => [`Size: ${size}, position: ${position}`, {size, position}]),
    ),
  ),
});
