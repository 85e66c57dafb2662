import {expect} from 'vitest';
import type {Visit} from './Visit';

/**
 * The newest browsers ask again for code that has failed. In others the page starts anew, where it was; a television's
 * only at home, so that the viewer asks `again`.
 */
export async function arrive(visit: Visit, isThere: () => Promise<boolean>, again?: () => Promise<unknown>) {
  const look = async () => {
    if (await visit.at('modal_profile_select').isVisible()) {
      await visit.chooseProfile('Anna');
      if (again) {
        await visit.shown('screen_home').waitFor({timeout: 30_000});
        await again();
      }
    }
    return isThere();
  };
  await expect.poll(look, {timeout: 60_000}).toBe(true);
}
