import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {useDataFetcherFactoryFromArray} from '@/components/kit/data';
import {createStyles} from '@/components/kit/styling';
import {swimlaneItemHeight} from '@/components/kit/swimlanes/swimlaneSizes';
import {useFunction} from '@/foundation/hooks';
import {TestIDContext} from '@/foundation/ui/testID';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {SectionView} from './SectionView';
import {SwimlaneMediaBasic} from './SwimlaneMediaBasic';

const testIDs = {Swimlane: 'swimlane_trailers'};
const styles = createStyles({row: {minHeight: swimlaneItemHeight}});

interface Props {
  items: readonly MediaObject[];
  onStartPlayback: (media: MediaObject) => void;
  onFocusEnter?: (() => void) | undefined;
  contentLocation?: ContentLocation | undefined;
}

export const TrailersSection = memo(function TrailersSection({
  items,
  onStartPlayback,
  onFocusEnter,
  contentLocation,
}: Props) {
  const {t} = useTranslation();
  const dataFetcherFactory = useDataFetcherFactoryFromArray(items);
  const play = useFunction((media: MediaObject) => onStartPlayback(media));
  return (
    <SectionView title={t('mediaDetails.trailers')} onFocusEnter={onFocusEnter}>
      <View style={styles.row} testID="section_trailers">
        <TestIDContext value={testIDs}>
          <SwimlaneMediaBasic
            dataFetcherFactory={dataFetcherFactory}
            onTilePress={play}
            contentLocation={contentLocation}
          />
        </TestIDContext>
      </View>
    </SectionView>
  );
});
