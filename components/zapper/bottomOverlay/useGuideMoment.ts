/*
 * Keeps the shown moment, the selected day and a time bar in step. moveTo sets the state and
 * scrolls the bar; the bar reports back through onTimebarScroll, which sets the day at once and
 * the moment after a rest. The tracking interval scrolls only the bar, so the moment advances by
 * that way back.
 */
import {useEffect, useRef, useState} from 'react';
import {useEpgDates} from '@/components/epg/shared/useEpgDates';
import type {FloatingBubbleHandle} from '@/components/kit/tooltips/FloatingBubble';
import {DateUtils} from '@/foundation/core/dates';
import {combineDateAndTime} from '@/foundation/dates';
import {useChangeEffect, useFunction, useIsScreenFocused, useLodashDebounce} from '@/foundation/hooks';
import type {EpgTimebarHandle} from './EpgTimebar';
import {getPresentMinute} from './timebarScale';

const trackingPeriod = 15 * DateUtils.msInSec;
const settleTime = 300;

/** The moment that the guide page shows. It follows the clock until the viewer picks another. */
export function useGuideMoment() {
  const dates = useEpgDates();
  // Gives -1 for a time outside the listed days, which the callers below test for.
  const findDay = (time: Date) => dates.findIndex(date => DateUtils.isSameDay(date, time));
  const [moment, setMoment] = useState(getPresentMinute);
  const [dayIndex, setDayIndex] = useState(() => findDay(moment));
  const [isTracking, setTracking] = useState(true);
  const {isScreenFocused} = useIsScreenFocused();
  const timebar = useRef<EpgTimebarHandle>(null);
  const bubble = useRef<FloatingBubbleHandle>(null);
  const settle = useLodashDebounce(setMoment, settleTime);

  const moveTo = (time: Date) => {
    // A scroll still waiting to settle would otherwise overwrite the new time up to 300 ms later.
    settle.cancel();
    setMoment(time);
    setDayIndex(findDay(time));
    timebar.current?.scrollToTime(time);
  };

  const scrollToNow = useFunction(() => {
    moveTo(getPresentMinute());
    setTracking(true);
  });
  // Coming back to the screen drops a chosen day and resumes tracking.
  useChangeEffect(() => isScreenFocused && scrollToNow(), [isScreenFocused]);
  // A new list shifts the indexes: at midnight the same day may go from 1 to 0, so even an
  // unchanged moment has to be placed again.
  useChangeEffect(() => (isTracking || findDay(moment) < 0 ? scrollToNow() : moveTo(moment)), [dates]);

  useEffect(() => {
    if (!isTracking || !isScreenFocused) return undefined;
    const timer = setInterval(() => timebar.current?.scrollToTime(getPresentMinute()), trackingPeriod);
    return () => clearInterval(timer);
  }, [isTracking, isScreenFocused]);

  return {
    dates,
    dayIndex,
    moment,
    isTracking,
    timebar,
    bubble,
    scrollToNow,
    stopTracking: () => setTracking(false),
    onDayChosen: (index: number) => {
      const day = dates[index];
      // Pressing the day already shown leaves the tracking on.
      if (!day || index === dayIndex) return;
      setTracking(false);
      moveTo(combineDateAndTime(day, moment));
    },
    onTimebarScroll: (time: Date) => {
      if (findDay(time) < 0) return;
      bubble.current?.setTime(time);
      setDayIndex(findDay(time));
      // The bar counts whole minutes: its echo of a move is no reason to load again.
      if (Math.abs(time.getTime() - moment.getTime()) >= DateUtils.msInMin) settle(time);
      else settle.cancel();
    },
  };
}
