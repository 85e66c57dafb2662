import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ContentNotAvailableOverlay} from '@/components/fullScreenOverlay/ContentNotAvailableOverlay';
import {attempt} from '@/components/player/hooks/transport';
import {PlaybackRestoreEvent, PlaybackRestoreState} from '@/components/player/manager/PlaybackKeeper';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {isLiveEvent} from '@/foundation/domain/guards';
import {useEventListener, useLazyEffect, useNavigation, useTimer} from '@/foundation/hooks';
import {rangeCloseToEndOfLiveEvent} from '@/foundation/ui/constants/behaviour';
import {useLocalized} from '@/i18n/useLocalized';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';

type Message = 'waitForLive' | 'earlyEnd';

/** A live event is left at its end; one that cannot be played has not begun or has ended early. */
export function useLiveEventPlayback(media: MediaObject | undefined) {
  const {main} = mw.players;
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const navigation = useNavigation();
  const {setTimer, clearTimer} = useTimer();
  const [message, setMessage] = useState<Message>();
  const event = isLiveEvent(media) ? media : undefined;

  const getTimeLeft = () => (event ? event.end.getTime() - Date.now() : Infinity);
  const stop = () => void attempt('stop', main.stop());
  const goBack = () => navigation?.goBack();

  useLazyEffect(() => {
    if (!event) return undefined;
    const leave = () => {
      stop();
      goBack();
    };
    setTimer(leave, Math.max(0, getTimeLeft()));
    return clearTimer;
  }, [event]);

  const onRestoreState = (state: PlaybackRestoreState) => {
    if (state === PlaybackRestoreState.Idle) return;
    if (state === PlaybackRestoreState.Finished) return setMessage(undefined);
    if (getTimeLeft() > rangeCloseToEndOfLiveEvent) return setMessage('waitForLive');
    stop();
    setMessage('earlyEnd');
  };
  useEventListener(PlaybackRestoreEvent.StateChange, onRestoreState, PlayerManager.keeper, !!event);
  useEventListener(PlayerEvent.Ready, () => setMessage(undefined), main, message === 'waitForLive');

  const renderMessage = (name: Message) => (
    <ContentNotAvailableOverlay
      visible={message === name}
      text={t(`mediaPlayer.liveEventPopup.${name}`)}
      closeLabel={toUpperCase(t('common.back'))}
      onClose={goBack}
    />
  );

  return {
    renderWaitForLiveEventOverlay: () => renderMessage('waitForLive'),
    renderEarlyEndLiveEventOverlay: () => renderMessage('earlyEnd'),
  };
}
