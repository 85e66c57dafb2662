/*
 * Sets up a small guide for tests: a catalogue that answers requests with hourly programmes, a
 * fixed list of channels, a range of seven days each way and no favourites. A test calls
 * installGuide before it renders, and wraps its content with onScreen to get a focused screen and
 * a dialog page around it.
 */
import {NavigationContext} from '@react-navigation/native';
import type {ReactNode} from 'react';
import {vi} from 'vitest';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import type {EPGRequestParams} from '@/mw/catalog/EPGCache';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {focusedNavigation} from './focusedNavigation';
import {createEvent, hour} from './guide';

/** A programme starts at every full hour, on every channel but the second. */
export async function answerGuide({
  channels,
  startTime,
  endTime,
}: EPGRequestParams): Promise<Map<string, EventObject[]>> {
  // Hours are counted from the epoch and rounded down, so the programme already running at the
  // start is included. A request from 1:30 to 3:00 gives first 1 and length 3 + 1 - 1 = 3:
  // programmes at 1:00, 2:00 and 3:00.
  const first = Math.floor(startTime.getTime() / hour);
  const length = Math.floor(endTime.getTime() / hour) + 1 - first;
  const eventsOf = (id: string) =>
    Array.from({length}, (_, index) => createEvent((first + index) * hour, (first + index + 1) * hour, id));
  return new Map(
    channels.filter(({id, isVirtual}) => id !== 'channel1' && !isVirtual).map(({id}) => [id, eventsOf(id)]),
  );
}

/**
 * A mock, so that tests can look at the requests made or give other answers.
 */
export const getEPG = vi.fn(answerGuide);

/**
 * The catalogue is installed first because the lines after it write onto members of mw. Resetting
 * getEPG forgets the requests of earlier tests.
 */
export function installGuide(channels: readonly ChannelObject[]): void {
  installCatalogue();
  getEPG.mockReset();
  Object.assign(mw.catalog, {
    getEPG,
    // Knows just the channels passed in; another id gives undefined.
    getChannelById: (id: string) => channels.find(channel => channel.id === id),
  });
  Object.assign(mw.configuration, {epgPastRange: 7, epgFutureRange: 7});
  // Without a current profile the member lands on a throwaway object and nothing happens.
  Object.assign(mw.customer.currentProfile ?? {}, {isFavoriteChannel: () => false});
}

export const onScreen = (content: ReactNode) => (
  <NavigationContext value={focusedNavigation}>
    <DialogPage>{content}</DialogPage>
  </NavigationContext>
);
