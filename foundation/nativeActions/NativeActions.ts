import type {MediaType} from '@/foundation/domain';

/** Keys, media keys and launcher shortcuts; the numbers are agreed with the host. */
export enum NativeActions {
  Num0 = 0,
  Num1 = 1,
  Num2 = 2,
  Num3 = 3,
  Num4 = 4,
  Num5 = 5,
  Num6 = 6,
  Num7 = 7,
  Num8 = 8,
  Num9 = 9,

  Left = 100,
  Right = 101,
  Up = 102,
  Down = 103,
  Ok = 104,
  Back = 105,
  ChannelUp = 106,
  ChannelDown = 107,
  PlayLastChannel = 108,
  Info = 109,
  CloseKeyboard = 110,
  CreateChannelList = 111,

  Play = 200,
  Pause = 201,
  PlayPause = 202,
  Stop = 203,
  Backspace = 204,
  Rewind = 205,
  FastForward = 206,
  Record = 207,
  ShowSubAudioMenu = 208,
  FullScreen = 209,
  PageUp = 210,
  PageDown = 211,
  Restart = 212,
  EndPlayback = 213,
  SwitchAudioTrack = 214,
  ToggleCC = 215,

  SkipForward = 272,
  SkipBackward = 273,

  OpenEPG = 300,
  OpenLiveZapper = 301,
  OpenVOD = 302,
  OpenPVR = 303,
  OpenHome = 304,
  FocusGuideInMenu = 305,
  OpenAppsAndGames = 306,
  OpenSearch = 307,
  OpenMediaDetails = 308,
  StartPlayback = 309,
  OpenInitialScreen = 310,
}

export enum KeyState {
  KeyUp = 'keyUp',
  KeyDown = 'keyDown',
  KeyLongPress = 'keyLongPress',
}

/** The event under which every action is also emitted, whatever its code. */
export const NativeActionEvent = 'NativeActionEvent';

export enum AppleTVNativeActions {
  Pan = 'pan',
  Swipe = 'swipe',
}

export type NativeActionPayload = {
  action: NativeActions;
  /** Absent when the source does not tell the phase of the press. */
  keyState?: KeyState;
  /** What `OpenMediaDetails` and `StartPlayback` concern. */
  mediaData?: {id: string; type: MediaType};
  /** The browser event behind the action: tells a mouse wheel or click from a key. */
  sourceEvent?: Event;
};
