/*
 * Mounts the catalogue's stories in a browser and checks that each variant draws something, that
 * the popup can be reopened and that the simulated progress wraps. The tests share one view: open
 * replaces it, and afterEach unmounts it.
 */
import {act} from 'react';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {installCatalogue} from '../installCatalogue';
import {storyModules} from './storyModules';

let view: Awaited<ReturnType<typeof mount>> | undefined;

beforeEach(installCatalogue);
// Unmounting comes first, so that cleanup in the story still meets the fake clearInterval under
// which its interval was made.
afterEach(async () => {
  await view?.unmount();
  vi.useRealTimers();
});

/**
 * Unmounts the previous view first, because one test may open many variants in turn. The log it
 * passes discards the calls.
 */
async function open(title: string, variant: string): Promise<HTMLElement> {
  await view?.unmount();
  const story = storyModules.find(module => module.title === title);
  view = await mount(story && <story.Story variant={variant} log={() => () => {}} />);
  return view.host;
}

/**
 * A selector that matches nothing is silently skipped, so a wrong one shows up only in the next
 * expectation.
 */
const click = (host: HTMLElement, selector: string) =>
  act(async () => host.querySelector<HTMLElement>(selector)?.click());

it.each(storyModules)('draws every variant of $title', async ({title, variants}) => {
  for (const variant of variants) {
    const host = await open(title, variant);
    // Looks two levels below the canvas, so a lone wrapper without content fails. The variant name
    // becomes the failure message.
    expect(host.querySelector('[data-testid=story] > * > *'), variant).not.toBeNull();
  }
});

it('opens the popup at once, and again after it was closed', async () => {
  const host = await open('Popup', 'Subtitle and content');
  await expect.poll(() => host.textContent).toContain('Content line 1');
  await click(host, '[data-testid=button_cancel]');
  await expect.poll(() => host.textContent).not.toContain('Content line 1');
  await click(host, '[data-testid=button_open_popup]');
  await expect.poll(() => host.textContent).toContain('Content line 1');
});

it('lets the simulated progress wrap within the seekable range', async () => {
  // Must run before open, so that the story's interval is a fake one. Only the interval functions
  // are replaced; other timers keep running for real.
  vi.useFakeTimers({toFake: ['setInterval', 'clearInterval']});
  const host = await open('PlayerProgressBar', 'Four segments');
  await click(host, '[aria-label=autoRefreshing]');
  // From 30, 29 ticks lead to 59; the next one would be 60 and wraps to 15.
  await act(async () => void vi.advanceTimersByTime(29_000));
  expect(host.textContent).toContain(':59');
  await act(async () => void vi.advanceTimersByTime(1000));
  expect(host.textContent).toContain(':15');
});
