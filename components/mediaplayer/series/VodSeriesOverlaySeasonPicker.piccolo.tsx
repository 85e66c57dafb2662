import {useTranslation} from 'react-i18next';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers/ModalSelect';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useToggle} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({overlayMediaDetails}) =>
  createStyles({
    picker: {
      minWidth: 100,
      height: 30,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: margins.small,
      paddingHorizontal: margins.medium,
      borderRadius: 15,
      borderWidth: 1,
      borderColor: overlayMediaDetails.separator,
    },
    label: {color: overlayMediaDetails.text.mobile},
  }),
);

interface Props {
  season: SeriesObject;
  seasons: readonly SeriesObject[];
  onSeasonSelected: (id: string) => void;
}

export function VodSeriesOverlaySeasonPickerPiccolo({season, seasons, onSeasonSelected}: Props) {
  const styles = useStyles(stylesUpdater);
  const {t} = useTranslation();
  const [isOpen, {on: open, off: close}] = useToggle();
  const getLabel = ({seasonNumber}: SeriesObject) =>
    seasonNumber === undefined
      ? t('vod.season')
      : t('vod.seasonNumberFull', {seasonNumber: String(seasonNumber)});

  return (
    <>
      <Interactive onPress={open} style={styles.picker} testID="button_close">
        <ZelvoText textType={TextType.Body1} style={styles.label}>
          {getLabel(season)}
        </ZelvoText>
        <Icon type={IconType.ArrowDownBold} size={8} color={styles.label.color} />
      </Interactive>
      <ModalSelect
        visible={isOpen}
        value={season.id}
        options={seasons.map(each => ({key: each.id, value: each.id, label: getLabel(each)}))}
        onChange={id => {
          close();
          onSeasonSelected(id);
        }}
        onClose={close}
      />
    </>
  );
}
