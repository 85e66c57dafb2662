import {act} from 'react';
import {expect, it, vi} from 'vitest';
import {pass, setUpScreen} from '@/components/player/testing/setUpScreen';
import {delay} from '@/foundation/core/async';
import {ChannelListType} from '@/foundation/domain/catalog';
import {ContentType} from '@/foundation/domain/mediaKinds';
import type {Profile} from '@/mw/customer/Profile';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {createEvent} from '@/mw/playback/testing/testMedia';
import {fake} from '@/testing/fake';
import {useChannels} from './useChannels';
import {useCurrentMedia} from './useCurrentMedia';

const channel = (id: string) => new ChannelObject(id, id, id, 1);
const [one, slow, c, other] = [channel('one'), channel('slow'), channel('c'), channel('other')];
const favourites = [one, slow, c];
const news = createEvent('news', 0, 3600);

function open(params: object) {
  const setCurrentChannelList = vi.fn(async () => {});
  const screen = setUpScreen(
    {
      customer: {getProfile: () => fake<Profile>({setCurrentChannelList})},
      catalog: {
        getLastPlayedChannel: async () => one,
        getAllChannels: async () => [...favourites, other],
        getEventById: async () => news,
        getCurrentEvent: ({id}) => delay(id === 'slow' ? 900 : 10).then(() => createEvent(`on ${id}`, 0, 1)),
      },
    },
    params,
  );
  const show = () => screen.render(useCurrentMedia, {channels: favourites, loadingChannels: false});
  return {...screen, show, setCurrentChannelList};
}

it.each([
  [{}, 'one'],
  [{channelId: 'c'}, 'c'],
  [{channelId: 'nowhere'}, 'one'],
  [{eventId: 'news', position: 5}, 'news'],
])('asked for %j plays %s, and forgets the request', async (params, id) => {
  const {show, getParams} = open(params);
  const media = show();
  await pass();
  await pass(100);
  expect(media.current.playedMedia?.id).toBe(id);
  expect(Object.values(getParams()).filter(Boolean)).toEqual([]);
});

it('goes back to the live picture when the channel that is wound back is chosen again', async () => {
  const {main, show} = open({channelId: 'c'});
  const media = show();
  await pass(100);
  Object.assign(main, {
    media: c,
    contentType: ContentType.NPLTV,
    parameters: {position: 5, endPosition: 900},
  });
  act(() => void media.current.updateCurrentChannel(c));
  await pass(100);
  expect(main.changeParameters.mock.calls).toEqual([[{position: 900, playRate: 1}]]);
});

it('lets no slow answer win over a later choice', async () => {
  const media = open({channelId: 'slow'}).show();
  act(() => void media.current.updateCurrentChannel(c));
  await pass(2000);
  expect([media.current.playedMedia, media.current.currentEvent?.id]).toEqual([c, 'on c']);
});

it('turns to all channels for one that is no favourite', async () => {
  const {show, setCurrentChannelList} = open({channelId: 'other'});
  const media = show();
  await pass();
  expect(setCurrentChannelList).toHaveBeenCalledWith({type: ChannelListType.All});
  media.rerender({channels: [...favourites, other], loadingChannels: false});
  await pass(100);
  expect(media.current.playedMedia).toBe(other);
});

it('plays on through a renewed line-up, and takes the first channel of one without it', async () => {
  const media = open({channelId: 'c'}).show();
  await pass(100);
  media.rerender({channels: [one, channel('c')], loadingChannels: false});
  await pass(100);
  expect(media.current.playedMedia).toBe(c);
  media.rerender({channels: [other, one], loadingChannels: false});
  await pass(100);
  expect(media.current.playedMedia).toBe(other);
});

it('plays live in place of a linked programme whose PIN is not given', async () => {
  const {show, locked, unlockMedia} = open({eventId: 'news'});
  locked.add('news');
  unlockMedia.mockRejectedValue(new TypeError('cancelled'));
  const media = show();
  await pass();
  await pass(100);
  expect(unlockMedia).toHaveBeenCalledWith(news);
  expect(media.current.playedMedia).toBe(one);
});

it('calls the line-up empty only once it has come', async () => {
  const answers: boolean[] = [];
  const {render} = setUpScreen({catalog: {getWatchedChannels: () => delay(100).then(() => [])}});
  render(() => answers.push(useChannels().isLineupEmpty), undefined);
  await pass(99);
  expect(answers).not.toContain(true);
  await pass(1);
  expect(answers.at(-1)).toBe(true);
});
