/*
 * Walks a programme of a series through being recorded, removed and recorded again on its asset
 * page, and expects the button to follow, even when the change is made through mw instead of that
 * button. Requests about recordings are then made to fail while channels play, and on a television
 * the record button has to come up in the player once they succeed again. The phone skips the
 * channel keys and the player's button. Both devices end on the asset page with the recordings of
 * the programme deleted.
 */
import {expect, it} from 'vitest';
import {RecordingType} from '@/foundation/domain';
import {useApplication} from './support/useApplication';
import type {Visit} from './support/Visit';

const application = useApplication();
const patiently = {timeout: 20_000};

/** Part of a series, still to come, and not the next one. */
const findProgramme = (visit: Visit) =>
  visit.page.evaluate(async () => {
    // The window is measured by the page's clock: inHours(6) lies 6 × 3,600,000 = 21,600,000 ms
    // after its now. Without a match the result is undefined, which the caller turns into a
    // failure.
    const channels = (await mw.catalog.getChannels()).filter(({name}) => name === 'Series One');
    const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000);
    const guide = await mw.catalog.getEPG({channels, startTime: inHours(1), endTime: inHours(6)});
    return [...guide.values()].flat().findLast(({isSeriesNPVRAllowed}) => isSeriesNPVRAllowed)?.id;
  });

/** As another screen does it. */
const changeElsewhere = (visit: Visit, id: string, isRecorded: boolean) =>
  visit.page.evaluate(
    async ({eventId, isWanted, type}) => {
      // The callback runs in the browser and cannot see this module's imports, so the type comes
      // in as an argument and the event is fetched there by its id.
      const event = await mw.catalog.getEventById(eventId);
      if (isWanted) await mw.pvr.scheduleRecording({type, event});
      else await mw.pvr.deleteRecordings(await mw.pvr.getRecordings({media: event}));
    },
    {eventId: id, isWanted: isRecorded, type: RecordingType.Single},
  );

async function loseRecordings({page}: Visit): Promise<() => Promise<void>> {
  await page.route(/\/query\//, route =>
    /Recordings|"Recording"/.test(route.request().postData() ?? '')
      ? route.fulfill({status: 500, body: ''})
      : route.fallback(),
  );
  // Removes every route set on the page, not just the one above.
  return () => page.unrouteAll();
}

it.each(['television', 'phone'] as const)(
  'a programme is recorded on a %s, and its button says so',
  async device => {
    const visit = await application.open({device, settings: {backOffice: 'query'}});
    const {page} = visit;
    await visit.signInAsAnna();
    const id = (await findProgramme(visit)) ?? expect.fail();
    await visit.goTo(`/asset?id=${id}&type=Event`);
    const dialogs = page.getByTestId(/^modal(?!_close)/).filter({visible: true});
    /** On a television it has the focus. */
    const expectButton = async (testID: string) => {
      // The dialogs are counted once, without waiting, so this has to follow the waits for the
      // button and the focus.
      await visit.shown(testID).first().waitFor();
      if (device === 'television') await expect.poll(visit.focused, patiently).toBe(testID);
      expect(await dialogs.count()).toBe(0);
    };
    const choose = async (button: string, ...choices: string[]) => {
      await visit.activate(visit.shown(button).first());
      // The last visible dialog is looked up anew for each choice, so one opened by the previous
      // choice is found. Searching inside it matters because 'button_record' is also the name of
      // the button on the page.
      for (const choice of choices) await visit.activate(dialogs.last().getByTestId(choice).first());
    };

    // It comes after the others, and yet is the first one.
    await expectButton('button_record');
    await choose('button_record', 'button_this_episode', 'button_record');
    await expectButton('button_planned_this_episode');
    await changeElsewhere(visit, id, false);
    await expectButton('button_record');
    await choose('button_record', 'button_all_episodes', 'button_record');
    await expectButton('button_planned_all_episodes');

    const restoreRecordings = await loseRecordings(visit);
    await visit.goTo('/zapper');
    for (const [key, channel] of [
      ['ChannelUp', 'Kavrin Two'],
      ['ChannelDown', 'Kavrin One'],
    ] as const) {
      await expect.poll(visit.isPlaying, patiently).toBe(true);
      if (device === 'phone') break;
      await visit.press(key);
      await expect.poll(visit.playing, patiently).toBe(channel);
    }
    expect(await dialogs.count()).toBe(0);
    await restoreRecordings();
    if (device === 'television') {
      // It comes by itself.
      await expect
        .poll(async () => {
          // Enter is pressed only while the controls are hidden; otherwise it would go to the
          // focused control.
          if (!(await visit.shown('player_controls').isVisible())) await visit.press('Enter');
          // As soon as the stream runs, the focus is there.
          const isPlaying = (await visit.focused()) === 'button_play_pause';
          return isPlaying && visit.shown('button_record').isVisible();
        }, patiently)
        .toBe(true);
      await choose('button_record', 'button_record');
      await expectButton('button_record');
    }
    await changeElsewhere(visit, id, false);
    await visit.goTo(`/asset?id=${id}&type=Event`);
    await expectButton('button_record');
  },
);
