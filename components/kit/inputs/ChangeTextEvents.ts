import type {EventEmitter} from '@/foundation/events';

/** What the owner of a text field sends to it. */
export enum ChangeTextEvents {
  Change = 'ChangeText',
  Clear = 'ClearText',
  Blur = 'BlurInput',
}

export type ChangeTextEventEmitter = EventEmitter<{
  [ChangeTextEvents.Change]: string;
  [ChangeTextEvents.Clear]: void;
  [ChangeTextEvents.Blur]: void;
}>;
