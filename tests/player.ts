/** Common actions of players in journeys. */
import type { Locator, Page } from 'playwright-core';

/** Presses the first button whose name contains this text. */
export function press(page: Page, name: string | RegExp) {
  return page.getByRole('button', { name }).first().click();
}

/** Presses the first button with exactly this name. */
export function pressExactly(page: Page, name: string) {
  return page.getByRole('button', { name, exact: true }).first().click();
}

/** Presses "Try again", unless the page has already retried by itself. */
export function tryAgain(page: Page) {
  const buttons = page.getByRole('button', { name: 'Try again' });
  return buttons.evaluateAll((found: HTMLElement[]) => found[0]?.click());
}

export function waitForText(page: Page, text: string | RegExp) {
  return page.getByText(text).first().waitFor();
}

declare global {
  /** Messages since the player's last press. */
  var messagesSincePress: string[] | undefined;
}

/** Waits for a message. It may already have been replaced by the next one. */
export function waitForMessage(page: Page, text: string) {
  const isTold = (expected: string) =>
    globalThis.messagesSincePress?.some((message) => message.includes(expected));
  return page.waitForFunction(isTold, text);
}

/** Taps a button that players would have to scroll to, without counting as the second tap of a double press. */
export async function tapSeparately(button: Locator) {
  await button.dispatchEvent('pointercancel');
  await button.tap();
}

/** Returns the position once it is stable, as players walk, and windows slide in. */
export async function stableBox(part: Locator) {
  await (await part.elementHandle())?.waitForElementState('stable');
  return (await part.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
}

/** Types into a field like a player. `fill()` would also work on covered fields. */
export async function write(field: Locator, text: string) {
  await field.click();
  await field.press('ControlOrMeta+a');
  await field.page().keyboard.type(text);
}

/** Runs in the page: a guest who has entered a name. */
export function playAsVisitor() {
  if (location.host) localStorage['korl-name'] ??= '"@visitor"';
}

/** Repeats until a fish is caught, as some escape on a busy machine. */
export async function catchFish(page: Page) {
  const keep = page.getByRole('button', { name: 'Keep it' });
  const bite = page.getByText('A bite!');
  while (!(await keep.isVisible())) {
    // After a miss, the window closes by itself.
    if (!(await page.locator('.cscene').isVisible())) await pressExactly(page, 'Cast');
    await bite
      .or(keep)
      .or(page.getByRole('button', { name: 'Cast', exact: true }))
      .first()
      .waitFor();
    if (await bite.isVisible()) await page.locator('.cscene').tap({ position: { x: 90, y: 300 } });
    await page.waitForTimeout(100);
  }
  await keep.click();
}

/** Fills in the only field of a dialog, which may have been opened by another one. */
export async function answer(page: Page, value: string, button: string) {
  const dialog = page.getByRole('dialog').last();
  await write(dialog.getByRole('textbox'), value);
  await dialog.getByRole('button', { name: button, exact: true }).click();
}

export async function openCentre(page: Page) {
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('builder'));
  await page.getByRole('dialog', { name: 'Builder Centre' }).waitFor();
}

/** Lets the test wallet confirm everything without asking. */
export function approveAll(page: Page) {
  return page.evaluate(() => testWallet?.misbehave({ approve: 'yes' }));
}

/** Confirms a payment in the test wallet. */
export function approvePayment(page: Page) {
  return page.locator('.testwallet').getByRole('button', { name: 'Pay' }).click();
}

/** Buys a lot at Korl Lakes, and opens the builder there. */
export async function buyLot(page: Page) {
  await approveAll(page);
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.locator('.ctabs').getByRole('button', { name: 'Menu' }).click();
  await page.evaluate(() => __zezoApi?.panel('lakehouse'));
  await press(page, 'Choose a lot');
  await press(page, /^Buy for/);
  await press(page, 'Pay with $KORL');
  await waitForMessage(page, 'The lot is yours!');
  await page.locator('#ctile').getByRole('button', { name: 'Build' }).click();
}

/** The player's access token, for requests without the page. */
export function tokenOf(page: Page): Promise<string> {
  return page.evaluate(() => JSON.parse(localStorage['korl-auth']).at);
}
