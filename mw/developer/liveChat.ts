/** Live chat is switched off: its start is called with the licence number and does nothing. */
export const liveChatEnabled = false;

export const initializeLiveChat = (_licenseNumber: number): void => {};
