import type { Page } from 'playwright-core';

/** Signs a player in when the page opens. */
export function signIn(page: Page, handle: string, at: string) {
  const record = { at, rt: '', exp: Date.now() + 3_600_000, handle, kind: 'email', avatar: null };
  return page.addInitScript((stored) => {
    if (location.host) localStorage['korl-auth'] = stored;
  }, JSON.stringify(record));
}

/** Opens the Builder Centre without the dialogs for newcomers. */
export async function openBuilderCentre(page: Page, address: string) {
  await page.addInitScript(() => {
    if (location.host) localStorage['korl-city-guided'] = localStorage['korl-city-intro2'] = '1';
  });
  await page.goto(address);
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('builder'));
}
