import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {RecordOption} from '@/foundation/domain';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import type {GuardTimeChoices} from '@/mw/pvr/guardTimes';
import {AdditionalOptionSelect} from './AdditionalOptionSelect';
import {getGuardTimeLabel, getOptionText} from './optionLabels';
import {OptionSelectorRow} from './OptionSelectorRow';

const styles = createStyles({
  block: {
    alignSelf: 'center',
    alignItems: 'center',
    marginBottom: dimensions.margins.large,
    ...(isPhone && {width: 300}),
  },
  switches: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: dimensions.margins.xLarge,
  },
});

export interface RecordingOptionsProps {
  recordOption?: RecordOption | undefined;
  availableGuardTimes: GuardTimeChoices;
  initialGuardTimeStart?: number | undefined;
  initialGuardTimeEnd?: number | undefined;
  disableGuardTimes: boolean;
  onGuardTimeStartChanged?: (minutes: number) => void;
  onGuardTimeEndChanged?: (minutes: number) => void;
  startingSeasonOptions: readonly {number: number | undefined; text: string}[];
  startingSeason?: number | undefined;
  disableStartingSeasonOptions: boolean;
  onSelectStartingSeason?: (number: number | undefined) => void;
  channelId?: string | undefined;
  showBoundToChannel: boolean;
  disableBoundToChannel: boolean;
  boundToChannel: boolean;
  onBoundToChannelPress?: (selected: boolean) => void;
  showIsDeleteProtected: boolean;
  isDeleteProtected: boolean;
  onIsDeleteProtectedPress?: (selected: boolean) => void;
}

export function RecordingOptions(props: RecordingOptionsProps) {
  const {t} = useTranslation();
  const {availableGuardTimes, startingSeasonOptions, channelId} = props;
  const channel = channelId ? mw.catalog.getChannelById(channelId) : undefined;
  const isOneEpisode = props.recordOption === RecordOption.Current;
  return (
    <FocusParent debugName="RecordingOptions.main" style={styles.block}>
      <View>
        <OptionSelectorRow
          label={getOptionText(t, 'guardTimeStart.prefix')}
          choices={availableGuardTimes.start.map(value => ({
            value,
            text: getGuardTimeLabel(t, 'guardTimeStart', value),
          }))}
          value={props.initialGuardTimeStart}
          disabled={props.disableGuardTimes}
          onChange={props.onGuardTimeStartChanged}
        />
        <OptionSelectorRow
          label={getOptionText(t, 'guardTimeEnd.prefix')}
          choices={availableGuardTimes.end.map(value => ({
            value,
            text: getGuardTimeLabel(t, 'guardTimeEnd', value),
          }))}
          value={props.initialGuardTimeEnd}
          disabled={props.disableGuardTimes}
          onChange={props.onGuardTimeEndChanged}
        />
        <OptionSelectorRow
          label={getOptionText(t, 'startingSeason')}
          choices={startingSeasonOptions.map(({number, text}) => ({value: number, text}))}
          value={props.startingSeason}
          disabled={props.disableStartingSeasonOptions}
          onChange={props.onSelectStartingSeason}
        />
      </View>
      <View style={styles.switches}>
        {props.showBoundToChannel && (
          <AdditionalOptionSelect
            label={getOptionText(t, 'boundToChannel', {
              boundChannelName: channel?.longName || channel?.name || '',
            })}
            selected={props.boundToChannel}
            disabled={props.disableBoundToChannel}
            onPress={props.onBoundToChannelPress}
          />
        )}
        {props.showIsDeleteProtected && (
          <AdditionalOptionSelect
            label={getOptionText(t, isOneEpisode ? 'keepFromExpiringEpisode' : 'keepFromExpiringEpisodes')}
            icon={IconType.IsDeleteProtected}
            selected={props.isDeleteProtected}
            onPress={props.onIsDeleteProtectedPress}
          />
        )}
      </View>
    </FocusParent>
  );
}
