import {Reattempts} from '@/foundation/http/Reattempts';

/**
 * Names font files to the browser, which never asks again for one that has not come: it is then given another address for
 * the same file.
 */
export function addFaces(rules: string): void {
  const element = document.createElement('style');
  element.textContent = rules;
  document.head.append(element);
  const reattempts = new Reattempts();
  let attempts = 0;
  const askAgain = () => {
    const {sheet} = element;
    if (!sheet) return;
    attempts += 1;
    const lost = [...document.fonts].filter(({status}) => status === 'error');
    const families = lost.map(({family}) => family.replace(/"/g, ''));
    for (const [index, {cssText}] of [...sheet.cssRules].entries()) {
      if (!families.some(family => cssText.includes(family))) continue;
      sheet.deleteRule(index);
      sheet.insertRule(cssText.replace(/(\?\d+)?"\)/, `?${attempts}")`), index);
    }
  };
  document.fonts.addEventListener('loadingerror', () => reattempts.schedule(askAgain));
}
