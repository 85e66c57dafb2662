import {useMemo} from 'react';
import {View} from 'react-native';
import {Interactive, withOnMountCallback} from '@/components/kit/focus';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {MediaPicture} from '@/components/kit/tiles';
import {PictureMode, PictureType} from '@/foundation/domain';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {
  mobileVoucherRedeemTileStyles as styles,
  mobileVoucherRedeemTileStylesUpdater,
} from './voucherRedeemStyles';

const {width, height} = dimensions.tile.poster;

interface Props {
  media: MediaObject;
  index: number;
  onPress?: (() => void) | undefined;
}

/** A row in the list of what a voucher has unlocked. */
export const MobileVoucherRedeemTile = withOnMountCallback(function MobileVoucherRedeemTile({
  media,
  index,
  onPress,
}: Props) {
  const colors = useStyles(mobileVoucherRedeemTileStylesUpdater);
  const {isLocked} = useLock();
  const source = useMemo(() => {
    const uri = mw.catalog.getPictureUrl(media, PictureType.Tile, width, height, PictureMode.FIT);
    return uri ? {uri} : undefined;
  }, [media]);
  return (
    <Interactive
      key={media.id}
      onPress={onPress}
      style={[styles.row, index === 0 && styles.firstRow, colors.row]}
    >
      <View style={styles.picture}>
        <MediaPicture source={source} isBlocked={isLocked(media)} />
      </View>
      <ZelvoText textType={TextType.Buttons} numberOfLines={2} style={[styles.name, colors.name]}>
        {media.name}
      </ZelvoText>
    </Interactive>
  );
});
