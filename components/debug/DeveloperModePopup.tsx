/*
 * Waits for the developer gesture and then shows the dialog, whose code is imported on demand and
 * whose mounting is put off until it is first wanted.
 */
import {memo, useState} from 'react';
import {DeferredMount} from '@/components/screen/DeferredMount';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {useDeveloperModeGesture} from './useDeveloperModeGesture';

const DeveloperModeDialog = loadOnDemand(
  async () => (await import('./DeveloperModeDialog')).DeveloperModeDialog,
);

/** Developer mode and the logs from any screen; only a gesture opens it. */
export const DeveloperModePopup = memo(function DeveloperModePopup() {
  const [visible, setVisible] = useState(false);
  // Keys are followed only while the dialog is closed.
  useDeveloperModeGesture(() => setVisible(true), !visible);
  return (
    <DeferredMount until={visible}>
      <DeveloperModeDialog visible={visible} onClose={() => setVisible(false)} />
    </DeferredMount>
  );
});
