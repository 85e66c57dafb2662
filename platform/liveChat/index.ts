type LiveChatWidget = {call(command: 'minimize' | 'hide'): void};

/** The widget that the page's own script has put there, if any. */
export const findLiveChatWidget = (): LiveChatWidget | undefined =>
  (globalThis as {LiveChatWidget?: LiveChatWidget}).LiveChatWidget;
