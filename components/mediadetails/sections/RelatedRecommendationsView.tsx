import {memo} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {useDataFetcherFactoryFromArray} from '@/components/kit/data';
import {TestIDContext} from '@/foundation/ui/testID';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {SwimlaneMediaBasic} from './SwimlaneMediaBasic';

const testIDs = {Swimlane: 'swimlane_related'};

interface Props {
  recommendations: readonly MediaObject[];
  style?: StyleProp<ViewStyle>;
}

export const RelatedRecommendationsView = memo(function RelatedRecommendationsView({
  recommendations,
  style,
}: Props) {
  const dataFetcherFactory = useDataFetcherFactoryFromArray(recommendations);
  return (
    <View style={style}>
      <TestIDContext value={testIDs}>
        <SwimlaneMediaBasic
          dataFetcherFactory={dataFetcherFactory}
          contentLocation={ContentLocation.Recommendations}
        />
      </TestIDContext>
    </View>
  );
});
