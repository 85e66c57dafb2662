/** The operator writes either a key of our texts or the text itself. */
export const renderReasonText = (text: unknown, t: (key: string) => string): string => {
  if (typeof text !== 'string') return '';
  return text.startsWith('settings.feedbackForm.') ? t(text) : text;
};
