/*
 * Switches the main player's statistics view. The player holds the real setting; the state here is
 * a copy, read at mounting and after each change.
 */
import {useEffect, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {createStyles} from '@/components/kit/styling';
import {WizardToggleSwitch} from '@/components/settings/WizardToggleSwitch';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';

const TAG = 'PlaybackStatisticsViewSwitch';
const {large} = dimensions.margins;
const styles = createStyles({row: {marginBottom: large, paddingHorizontal: isMobile ? large : 0}});

export function PlaybackStatisticsViewSwitch() {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [isOn, setOn] = useState(false);
  // Depends on isOn, so a flip is followed by a fresh reading that corrects the switch if the
  // player disagrees. An equal value ends the cycle.
  useEffect(() => {
    safeAwait(mw.players.main.isDebugViewEnabled()).then(setOn, (error: unknown) =>
      Log.error(TAG, 'get isDebugViewEnabled failed', error),
    );
  }, [safeAwait, isOn]);
  // The switch moves only after the player has accepted the change; a failure is logged and leaves
  // it.
  const flip = () =>
    void safeAwait(mw.players.main.setDebugViewEnabled(!isOn)).then(
      () => setOn(!isOn),
      (error: unknown) => Log.error(TAG, 'setDebugViewEnabled failed', error),
    );
  return (
    <WizardToggleSwitch
      title={t('settings.displayPlaybackStatistics')}
      value={isOn}
      onPress={flip}
      style={styles.row}
    />
  );
}
