/*
 * Mounts content for browser tests inside a page as large as the window, and helps them to read
 * its text and to click in it.
 */
import type {ReactNode} from 'react';
import {View} from 'react-native';
import {onTestFinished} from 'vitest';
import {page} from 'vitest/browser';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';

const onPage = (content: ReactNode) => (
  <DialogPage>
    <View style={{width: innerWidth, height: innerHeight}}>{content}</View>
  </DialogPage>
);

/** Draws the content, on a page that dialogs can open over, until the test ends. */
export async function show(content: ReactNode) {
  // Set before the mount, so that the content finds the proxy from its first render.
  setBoProxy(fake<BOProxy>({reportingManager: undefined}));
  const view = await mount(onPage(content));
  onTestFinished(view.unmount);
  // Redraws through the same wrapper, so that React keeps the state of content that stays in
  // place.
  return (next: ReactNode) => view.render(onPage(next));
}

export const readPage = (): string => document.body.innerText.trim();

/**
 * When several elements share the id, the one latest in the document gets the click.
 */
export const click = (testID: string): Promise<void> => page.getByTestId(testID).last().click();
