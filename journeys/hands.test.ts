// What people do at a desktop beside moving the mouse and pressing arrows.
import {expect, it} from 'vitest';
import {drag} from './support/drag';
import {useApplication} from './support/useApplication';

const application = useApplication();

const film = '/asset?id=movie-001&type=Title';
/**
 * For polls that repeat a drag: each round draws once more, for up to 20 seconds, so a page still
 * loading gets further chances.
 */
const patiently = {timeout: 20_000, interval: 500};

it('a finger scrolls Home, a grid, the guide and a film’s page', async () => {
  const visit = await application.open({browser: {hasTouch: true}});
  await visit.signInAsAnna();
  const expectToScroll = async (place: string, target: string | RegExp) => {
    const first = visit.shown(place).getByTestId(target).filter({visible: true}).first();
    await first.waitFor();
    // Its number among the elements of its kind may have gone to another.
    const element = await first.elementHandle();
    // An element that has left the page counts as infinitely high up, so having been scrolled out
    // of existence passes as scrolled.
    const getTop = async () => (await element?.boundingBox())?.y ?? -Infinity;
    const before = await getTop();
    const drawUp = async () => {
      await drag(visit, {x: 900, y: 900}, {x: 0, y: -300});
      return getTop();
    };
    // Each round draws up by another 300 pixels, until the element stands more than 100 pixels
    // above its first place.
    await expect.poll(drawUp, patiently).toBeLessThan(before - 100);
  };
  await expectToScroll('screen_home', /^swimlane_/);
  await visit.goTo('/search/searchResultFull?searchSource=vod&searchPhrase=night');
  await expectToScroll('screen_search_results', /^tile_/);
  await visit.goTo('/epg');
  await expectToScroll('screen_epg', 'image_Kavrin Two');
  await visit.goTo(film);
  await expectToScroll('screen_new_media_details', 'button_watch');
});

it('a finger moves the row under it, and presses nothing', async () => {
  const visit = await application.open({browser: {hasTouch: true}});
  await visit.signInAsAnna();
  const row = visit.shown('swimlane_on_now');
  // Here a missing row counts as infinitely far down, so the poll goes on until the row is there
  // and high enough.
  const getTop = async () => (await row.boundingBox())?.y ?? Infinity;
  const drawUp = async () => {
    await drag(visit, {x: 900, y: 900}, {x: 0, y: -400});
    return getTop();
  };
  await expect.poll(drawUp, patiently).toBeLessThan(700);
  // Measured after the scrolling has brought the row up, so that the sideways drags start on its
  // tiles, 200 pixels below its top.
  const y = (await getTop()) + 200;
  const first = await row
    .getByTestId(/^tile_/)
    .first()
    .elementHandle();
  const drawLeft = async () => {
    await drag(visit, {x: 1300, y}, {x: -600, y: 0});
    return (await first?.boundingBox())?.x ?? -Infinity;
  };
  await expect.poll(drawLeft, patiently).toBeLessThan(0);
  // Had one of the drags been taken for a press on a tile, the route would no longer be Home.
  expect(await visit.route()).toBe('home');
});

it('the Tab key leaves a film’s page where it is', async () => {
  const visit = await application.open();
  await visit.signInAsAnna();
  await visit.goTo(film);
  const watch = visit.shown('button_watch');
  await watch.waitFor();
  // Extras that arrived between the presses could move the button by themselves.
  await visit.at('section_extras').waitFor({state: 'attached'});
  const before = await watch.boundingBox();
  for (let presses = 0; presses < 12; presses++) {
    await visit.press('Tab');
    // Compared after each press, because a jump could be undone by a later one.
    expect(await watch.boundingBox()).toEqual(before);
  }
});

it('what is drawn sideways stays in the page: around it the browser keeps the pages before', async () => {
  const visit = await application.open({browserName: 'Chromium'});
  const {page} = visit;
  // Drivers have no such gesture. A wider page around this one would take it, too.
  await page.setContent(`<body style="width: 5000px"><iframe src="${visit.url}" width="1900" height="1000">`);
  await page.frameLocator('iframe').getByTestId('input_username').waitFor();
  // The pointer lies over the frame, which is 1900 by 1000, so the wheel reaches the application
  // first.
  await page.mouse.move(900, 500);
  await page.mouse.wheel(300, 0);
  // Nothing is expected to happen, so there is nothing to poll for; the pause gives a wrong scroll
  // time to show.
  await page.waitForTimeout(500);
  // This is the outer page, 5000 pixels wide, which would have moved if the frame had let the
  // gesture through.
  expect(await page.evaluate(() => scrollX)).toBe(0);
});
