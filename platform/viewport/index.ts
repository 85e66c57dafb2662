/** Answers false where the page has no such element. */
export function setViewport(content: string): boolean {
  const element = typeof document === 'undefined' ? null : document.getElementById('appViewport');
  element?.setAttribute('content', content);
  return element !== null;
}
