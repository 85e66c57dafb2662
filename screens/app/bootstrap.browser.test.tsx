/*
 * Runs bootstrap in a browser page without mocks and checks the drawn result.
 */
import {AppRegistry, Text} from 'react-native';
import {expect, it, vi} from 'vitest';
import {mw} from '@/mw/mw';
import {bootstrap} from './bootstrap';

/**
 * The text records whether the middleware was already initialised at the time of rendering, so one
 * string checks both the drawing and the order.
 */
const App = () => <Text testID="app">{mw.isInitialized ? 'too early' : 'first screen'}</Text>;

it('draws the root component over the whole page, with the middleware made and not yet started', async () => {
  const rootTag = document.body.appendChild(document.createElement('div'));
  rootTag.style.cssText = 'display: flex; width: 800px; height: 600px';
  const start = (runParameters: unknown) => bootstrap(App, {appName: 'tv', runParameters});
  // Bootstrap itself is the runnable, so the parameters with `rootTag` pass through it; it then
  // registers the component under the same name.
  AppRegistry.registerRunnable('tv', start);
  AppRegistry.runApplication('tv', {rootTag});

  await vi.waitFor(() =>
    expect(rootTag.querySelector('[data-testid=app]')?.textContent).toBe('first screen'),
  );
  const root = rootTag.querySelector('[data-testid=app]')?.parentElement?.getBoundingClientRect();
  expect(root).toMatchObject({width: 800, height: 600});
});

it('offers the byte buffer of Node to libraries that look for it', async () => {
  await vi.waitFor(() => expect('Buffer' in globalThis).toBe(true), {timeout: 12_000});
});
