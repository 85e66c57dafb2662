/**
 * Names four native notifications; each string value equals its member's name.
 */
export enum NativeNotificationEvent {
  nativeNotificationsListChanged = 'nativeNotificationsListChanged',
  lowMemoryStateDetected = 'lowMemoryStateDetected',
  virtualKeyboardHidden = 'virtualKeyboardHidden',
  virtualKeyboardShown = 'virtualKeyboardShown',
}
