import {Reattempts} from '@/foundation/http/Reattempts';

/** Names font files to the browser. It never asks again for one that has not come, but for another address of the same file. */
export function addFaces(rules: string[]): void {
  const sheet = document.head.appendChild(document.createElement('style'));
  sheet.textContent = rules.join('');
  const reattempts = new Reattempts();
  const askAgain = () => {
    const lost = [...document.fonts].filter(({status}) => status === 'error');
    const families = lost.map(({family}) => family.replace(/"/g, ''));
    rules = rules.map(rule =>
      families.some(family => rule.includes(family)) ? rule.replace(/(\?\d+)?"\)/, `?${Date.now()}")`) : rule,
    );
    sheet.textContent = rules.join('');
  };
  document.fonts.addEventListener('loadingerror', () => reattempts.schedule(askAgain));
}
