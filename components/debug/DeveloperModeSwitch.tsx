/*
 * Shows the switch for developer mode and, while that is on, a second one for logging. A press
 * does not set the component's state: it asks developerMode for the change, and the Change event
 * makes the component read both flags again. Which logging setting the second switch controls is
 * settled once, by platform, when the module loads.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {WizardToggleSwitch} from '@/components/settings/WizardToggleSwitch';
import {Log} from '@/foundation/core/log';
import {useEventListener} from '@/foundation/hooks';
import {isMobile, isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {developerMode, DeveloperModeEvent} from '@/mw/developer/DeveloperMode';
import {mw} from '@/mw/mw';
import {DefaultPlayerLogLevel, PlayerLogLevel} from '@/mw/playback/PlayerLogLevel';

const {margins} = dimensions;
const styles = createStyles({
  column: {width: '100%'},
  row: {marginBottom: margins.large, paddingHorizontal: isMobile ? margins.large : 0},
  warning: {color: constColors.white},
});

/**
 * Failed writes end here, in the log; the switches go on showing the flags last read.
 */
const logFailure = (error: unknown) => Log.error('DeveloperModeSwitch', 'Could not store the change', error);

/** A browser's console shows everything anyway: there the switch is for the player's logs. */
const logging = isWeb
  ? {
      texts: 'settings.developerModePlayerLogs',
      // A function, because the flag can change after loading; a plain property would keep the
      // value it had at import.
      isOn: () => developerMode.isPlayerVerboseLoggingOn,
      set: (on: boolean) => developerMode.setPlayerVerboseLogging(on),
      isFixed: DefaultPlayerLogLevel === PlayerLogLevel.Debug,
    }
  : {
      texts: 'settings.developerModeVerbose',
      isOn: () => developerMode.isVerboseLoggingOn,
      set: (on: boolean) => developerMode.setVerboseLogging(on),
      isFixed: false,
    };

/**
 * Reads both flags together, so one state update covers them.
 */
const readSwitches = () => ({isModeOn: developerMode.isModeOn, isVerbose: logging.isOn()});

/** Switching developer mode off also takes back the developer's own configuration. */
export function DeveloperModeSwitch() {
  const {t} = useTranslation();
  // The reader is passed uncalled: React runs it at mounting, and onChange has it run again.
  const [{isModeOn, isVerbose}, setSwitches] = useState(readSwitches);
  const onChange = () => {
    setSwitches(readSwitches);
    // Runs at each Change event that finds the mode off, and saves an empty configuration in place
    // of the developer's own.
    if (!developerMode.isModeOn) mw.configuration.saveDevConfig({}).catch(logFailure);
  };
  useEventListener(DeveloperModeEvent.Change, onChange, developerMode);
  return (
    <View style={styles.column}>
      <WizardToggleSwitch
        title={t('settings.developerMode')}
        value={isModeOn}
        onPress={() => void developerMode.setMode(!isModeOn).catch(logFailure)}
        style={styles.row}
      />
      {isModeOn && (
        <WizardToggleSwitch
          title={t(`${logging.texts}.title`)}
          message={t(`${logging.texts}.message`)}
          messageAsDescription={false}
          messageStyle={styles.warning}
          value={isVerbose}
          disabled={logging.isFixed}
          onPress={() => void logging.set(!isVerbose).catch(logFailure)}
          style={styles.row}
        />
      )}
    </View>
  );
}
