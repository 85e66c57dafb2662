import {View} from 'react-native';
import {Swimlane} from '@/components/kit/swimlanes/Swimlane';
import type {CreateTile} from '@/components/kit/swimlanes/tiles';
import {MediaTile} from '@/components/kit/tiles/MediaTile';
import {StaticTile} from '@/components/kit/tiles/StaticTile';
import {mediaDetailSwimlaneInsets} from '@/components/mediadetails/mediaDetailMargins';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {MobileVoucherRedeemTile} from './MobileVoucherRedeemTile';
import type {Unlocked} from './useVoucherRedemption';
import {
  popupWidth,
  singleElementSwimlaneWidth,
  swimlaneItemHeight,
  swimlaneItemWidth,
  voucherRedeemStyles as styles,
} from './voucherRedeemStyles';

const renderPlaceholder = () => <StaticTile empty />;

/** What a voucher has unlocked. */
export function UnlockedRow({source, isSingle, onPress}: Unlocked & {onPress: (media: MediaObject) => void}) {
  const width = isSingle ? singleElementSwimlaneWidth : popupWidth;
  const createTile: CreateTile<MediaObject> = ({data, index, onMount, onFocus}) =>
    isMobile ? (
      <MobileVoucherRedeemTile media={data} index={index} onMount={onMount} onPress={() => onPress(data)} />
    ) : (
      <MediaTile
        media={data}
        contentLocation={ContentLocation.VoucherRedemption}
        onMount={onMount}
        onFocus={(_media, event) => onFocus(event)}
        onPress={() => onPress(data)}
      />
    );
  return (
    <View
      style={[
        isSingle ? styles.singleMediaContainer : styles.mediaContainer,
        {width: isBigScreen ? width : '100%'},
      ]}
    >
      <Swimlane
        row={0}
        dataFetcherFactory={source}
        createTile={createTile}
        loadingPlaceholderComponent={renderPlaceholder}
        itemWidth={swimlaneItemWidth}
        itemHeight={swimlaneItemHeight + dimensions.margins.small}
        insets={mediaDetailSwimlaneInsets}
        width={width}
        vertical={isMobile}
        wrapAround={false}
      />
    </View>
  );
}
