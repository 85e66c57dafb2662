import {ScrollView, View} from 'react-native';
import {useExtraBottomPadding, useScreenInfo} from '@/components/kit/contexts';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {MediaDetailButtons} from '@/components/mediadetails/buttons/MediaDetailButtons';
import {MediaInfoViewPiccolo} from '@/components/mediadetails/info/MediaInfoViewPiccolo';
import {MediaDetailTabsPiccolo} from '@/components/mediadetails/MediaDetailTabsPiccolo';
import {doNothing} from '@/foundation/core/functions';
import {dimensions} from '@/foundation/ui/dimensions';
import {DetailsPoster, usePosterSize} from './DetailsPoster';
import type {DetailsViewProps} from './DetailsViewProps';

const stylesUpdater = new StylesUpdater(({mediaInfoView}) =>
  createStyles({
    content: {flexGrow: 1},
    top: {backgroundColor: mediaInfoView.background},
    buttons: {marginTop: dimensions.margins.small},
  }),
);

export function DetailsViewPiccolo({media, info, buttons, series, titleForCast, ...tabs}: DetailsViewProps) {
  const styles = useStyles(stylesUpdater);
  const {height} = usePosterSize();
  const {size} = useScreenInfo();
  // The texts begin where the picture fades, and never so low that the buttons are out of sight.
  const paddingTop = Math.min(0.9 * height, 0.5 * size.height) - dimensions.infoView.channelIconBoxHeight;
  return (
    <ScrollView
      bounces={false}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={useExtraBottomPadding(styles.content)}
    >
      <View style={[styles.top, {paddingTop}]} testID="screen_media_details">
        <DetailsPoster media={media} />
        <MediaInfoViewPiccolo {...info} />
        <MediaDetailButtons {...buttons} onSelectSeasonPress={doNothing} style={styles.buttons} />
      </View>
      <MediaDetailTabsPiccolo
        media={media}
        castAndMoreTitle={titleForCast}
        selectedSeason={series.selectedSeason}
        episodes={series.episodes}
        onSeasonSelected={series.selectSeason}
        trailers={tabs.trailers}
        recommendations={tabs.recommendations}
        contentLocation={tabs.contentLocation}
        onStartPlayback={tabs.onStartPlayback}
        onPurchase={tabs.onPurchase}
      />
    </ScrollView>
  );
}
