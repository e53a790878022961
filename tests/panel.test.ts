import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { openWithInternals } from './open-internals.ts';
import { waitForMessage, write } from './player.ts';

declare const internals: typeof import('./internals.ts');

const game = openGame();

/** Procedures that screens call for their data. */
const procedures = {
  walletbonus: 'wallet_bonus_me',
  stocks: 'empire_stocks_info',
  nyse: 'empire_wallstreet',
  profile: 'empire_profile',
  season: 'empire_season_me',
  wars: 'wars_state',
  parks: 'empire_park_top',
  social: 'empire_inbox',
  korl: 'empire_ed_market',
  deeds: 'empire_deeds',
  palace: 'empire_landmark',
  hot: 'empire_hot_info',
  events: 'empire_board',
};

/** Opens the city with a test feature: a long screen with a field and a button. */
async function visit(as?: string) {
  const page = await game.visit('/app/', { ...(as && { as }) });
  await openWithInternals(page);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await page.evaluate(() => {
    // Prevents regular updates, which would rebuild the panel.
    Object.assign(__zezoApi?.zezo() ?? {}, { at: Number.POSITIVE_INFINITY });
    let built = 0;
    internals.V3P.bank = (body) => {
      internals.v3Head(body, 'Zezo Bank', `built ${++built} times`);
      const field = document.createElement('input');
      field.placeholder = 'Note';
      const box = internals.v3Box(body, 'A loan');
      box.append(field);
      box.style.minHeight = '3000px';
      const pay = internals.v3Btn(box, `Pay ${built} ¢`, (button) => {
        button.disabled = true;
        setTimeout(internals.zezoPanel, 50);
      });
      pay.style.marginTop = '1000px';
    };
    internals.showScreen('bank');
    // Waits until the panel is painted.
    return new Promise((painted) => requestAnimationFrame(() => requestAnimationFrame(painted)));
  });
  return page;
}

function built(page: Page, times: number) {
  return page.getByText(`built ${times} times`).waitFor();
}

test('one line adds a feature with its screen, its menu entry, its next step and its texts', async () => {
  const page = await game.visit('/app/', { as: '@guest_of_tea' });
  await openWithInternals(page, 'tests/tea-house.ts');
  await page.getByText('Have some tea').first().waitFor();
  await page.getByRole('button', { name: 'Sit down' }).first().click();
  const pour = page.getByRole('button', { name: 'Pour a cup' });
  const json = { message: 'no_tea', error: 'no_tea' };
  await page.route('**/rpc/empire_collect', (route) => route.fulfill({ status: 400, json }));
  await pour.click();
  await waitForMessage(page, 'The pot is empty.');
  await page.evaluate(() => internals.showScreen('menu_food'));
  const places = page.locator('#cpanel .cq');
  await expect.poll(() => places.first().textContent()).toContain('Tea house');
  await page.evaluate(() => internals.showScreen('menu'));
  await write(page.getByRole('searchbox'), 'coffee');
  await page.getByText('Nothing found for').waitFor();
  await write(page.getByRole('searchbox'), 'oolong');
  await page.getByRole('button', { name: 'Tea house' }).click();
  await pour.waitFor();
});

test('features that build on each other add to the panel in this order', async () => {
  const page = await visit();
  const layers = await page.evaluate(() => ({
    zezoPanel: internals.zezoPanel.layers,
    panelTabs: internals.panelTabs.layers,
    tileCard: internals.tileCard.layers,
    cityCard: internals.cityCard.layers,
  }));
  const order = {
    zezoPanel: [
      'side panel',
      'goals on the map',
      'builder centre',
      'world',
      'holder perks',
      'AVAX Shop',
      'typing guard',
      'settings',
      'tips',
      'agents',
      'neighbourhood',
      'neighbours',
      'trades',
      'manager',
      'report of the agents',
      'performance meter',
      'listener',
    ],
    panelTabs: ['world', 'shop and social', 'agents'],
    tileCard: [
      'plot card',
      'airport',
      'city services',
      'worlds',
      'plot actions',
      'phone panel',
      'landmarks and parcels',
      'korl lakes',
      'fishing',
      'big buildings',
      'house placing',
      'city tasks',
      'unknown buildings',
      'limited buildings',
      'construction',
      'snow and neon',
      'hotel',
      'build partners',
      'agent stalls',
      'performance meter',
    ],
    cityCard: [
      'zone rules',
      'businesses',
      'partners and suppliers',
      'deeds',
      'trade house',
      'insurance',
      'trade center',
    ],
  };
  for (const [name, installed] of Object.entries(layers)) {
    const expected = order[name as keyof typeof order];
    expect(
      installed.filter((layer) => expected.includes(layer)),
      name,
    ).toEqual(expected.filter((layer) => installed.includes(layer)));
  }
});

test('keys open their screens, and unknown ones Home', async () => {
  const page = await visit();
  for (const [key, screen, title] of [
    ['constructor', 'emp', 'Build your own empire'],
    ['menu_nowhere', 'menu_nowhere', 'Explore the city'],
    ['bank', 'bank', 'Zezo Bank'],
    ['', 'emp', 'Build your own empire'],
  ] as const) {
    await page.evaluate((to) => internals.showScreen(to), key);
    await page.locator(`[data-v="${screen}"]`).getByText(title).waitFor();
  }
});

test('the catalogue leads to land for its buildings, and shows what later ones bring', async () => {
  const page = await visit('@builder');
  await page.getByRole('button', { name: 'Build', exact: true }).click();
  const bakery = page.locator('.citem', { hasText: 'Bakery' });
  const stand = page.locator('.citem', { hasText: 'Lemonade Stand' });
  await stand.waitFor();
  // Disabled until there is a place for it.
  await stand.click({ force: true });
  await page.locator('#toast').getByRole('button', { name: 'Show me' }).click();
  await page.locator('#ctile').getByText('Free land').waitFor();
  expect(await bakery.textContent()).toMatch(/\+\d,\d+ ¢\/day.*Level 3/);
});

test('fishing explains if the rod is resting or a boat is missing', async () => {
  const page = await visit('@angler');
  await page.evaluate(() => {
    internals.fishGo.wrap('fishing', () => (spot) => __zezoApi?.toast(`Fishing: ${spot}`));
  });
  for (const [x, nextCast, hasBoat, answer] of [
    [70, '', false, 'The deep sea needs a fishing boat.'],
    [65, '2200-01-01', false, 'Your rod is resting'],
    [70, '2000-01-01', true, 'Fishing: deep'],
    [65, null, false, 'Fishing: beach'],
  ] as const) {
    await page.evaluate(
      (state) => {
        internals.readAngler.wrap('fishing', () => async () => state.angler);
        __zezoApi?.select(state.x, 20);
      },
      { x, angler: { nextCast, hasBoat } },
    );
    await page.getByRole('button', { name: 'Go fishing' }).click();
    // Pictures that arrive later rebuild the card.
    await page.evaluate(() => internals.tileCard());
    await page.getByText(answer).waitFor();
  }
});

test("an error while the player's empire loads is explained, and can be retried", async () => {
  const page = await game.visit('/app/', { as: '@lost' });
  let refusal = 'The database rests';
  await page.route('**/rpc/empire_me', (route) =>
    refusal ? route.fulfill({ status: 500, json: { message: refusal } }) : route.continue(),
  );
  await page.goto('/vobblehall/');
  const retry = page.getByRole('button', { name: 'Try again' });
  await page.getByText('The server said: The database rests').waitFor();
  refusal = 'JWT expired';
  await retry.click();
  await page.getByText('Your sign-in has expired. Sign in again to play.').waitFor();
  refusal = '';
  await retry.click();
  await page.getByText('10,000 ¢', { exact: true }).last().waitFor();
});

test('all screens that ask guests to sign in have a button for it', async () => {
  const page = await game.visit('/');
  for (const screen of ['farm', 'nyse', 'season', 'cars', 'mycity', 'trades']) {
    await page.evaluate((key) => __zezoApi?.panel(key), screen);
    const panel = page.locator(`#cpanel[data-v="${screen}"]`);
    await panel.getByText(/^Sign in (to|first)/).waitFor();
    await panel.getByRole('button', { name: 'Start with 10,000 free coins' }).waitFor();
  }
});

test('a screen whose first response was lost offers a retry', async () => {
  const page = await game.visit('/app/', { as: '@unlucky' });
  let answered = '';
  await page.route(/\/v1\/(rpc|empire_ed_market)/, (route) => {
    const name = new URL(route.request().url()).pathname.split('/').at(-1) ?? '';
    const isLost = Object.values(procedures).includes(name) && name !== answered;
    return isLost ? route.fulfill({ status: 500, body: '' }) : route.continue();
  });
  await page.goto('/vobblehall/');
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const retry = page.locator('#cpanel').getByRole('button', { name: 'Try again' });
  for (const [screen, name] of Object.entries(procedures)) {
    await page.evaluate((key) => __zezoApi?.panel(key), screen);
    await retry.waitFor();
    answered = name;
    const answer = page.waitForResponse((response) => response.url().includes(name) && response.ok());
    await retry.click();
    await answer;
    await retry.waitFor({ state: 'detached' });
  }
});

test("responses don't disturb typing, and don't reopen a screen", async () => {
  const page = await visit();
  const field = page.getByPlaceholder('Note');
  await field.focus();
  await page.keyboard.type('for the shop');
  await page.keyboard.press('ArrowLeft');
  await page.evaluate(() => internals.refreshScreen('bank'));
  await built(page, 1);
  await field.blur();
  await built(page, 2);
  expect(await field.inputValue()).toBe('for the shop');

  await page.getByRole('button', { name: 'Home', exact: true }).click();
  await page.evaluate(() => internals.refreshScreen('bank'));
  await page.getByText('Build your own empire').waitFor();
});

test("a list's selection survives rebuilds of the panel", async () => {
  const page = await visit();
  await page.evaluate(() => {
    internals.V3P.bank = (body) => {
      const list = document.createElement('select');
      list.ariaLabel = 'Food';
      list.append(new Option('Carrot'), new Option('Pumpkin'));
      body.append(list);
    };
    internals.zezoPanel();
  });
  const food = page.getByLabel('Food');
  await food.selectOption('Pumpkin');
  await food.blur();
  for (let times = 0; times < 2; times++) await page.evaluate(() => internals.zezoPanel());
  expect(await food.inputValue()).toBe('Pumpkin');
});

test('an invalid amount survives a rebuild, unless its field is now about something else', async () => {
  const page = await visit();
  await page.evaluate(() => {
    let price = '';
    internals.V3P.bank = (body) => {
      const field = internals.numberInput(price || 2500, (plain) => {
        price = plain;
      });
      field.ariaLabel = 'Price';
      field.dataset.about = document.title;
      body.append(field);
    };
    internals.zezoPanel();
  });
  const price = page.getByLabel('Price');
  await price.fill('1.500');
  await price.blur();
  await page.evaluate(() => internals.zezoPanel());
  expect(await price.inputValue()).toBe('1.500');
  await page.evaluate(() => {
    document.title = 'Another company';
    internals.zezoPanel();
  });
  expect(await price.inputValue()).toBe('2500');
});

test('keyboard users continue at the button that they pressed', async () => {
  const page = await visit('@keys');
  const scrolled = () => page.locator('#cpanel').evaluate((panel) => panel.scrollTop);
  await page.getByRole('button', { name: 'Pay 1' }).focus();
  const height = await scrolled();
  expect(height).toBeGreaterThan(500);
  await page.keyboard.press('Enter');
  await built(page, 2);
  expect(await scrolled()).toBe(height);
  await page.keyboard.press('Enter');
  await built(page, 3);

  await page.evaluate(() => internals.showScreen('menu'));
  expect(await scrolled()).toBe(0);
  // The focus starts at the top of the new screen, with the search field, the settings button and the agents.
  for (let tabs = 0; tabs < 4; tabs++) await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'All categories' }).waitFor();
});

test('invalid amounts are refused with a reason', async () => {
  const page = await visit();
  const answer = page.evaluate(() => internals.askNumber({ title: 'How much?', value: 2500, most: 12_400 }));
  await page.getByRole('dialog').waitFor();
  for (const [typed, reason] of [
    ['12.5', 'Write a whole number, like 1,500.'],
    ['1,5OO', 'Write a number, like 1,500.'],
    ['5.000', 'Do you mean 5 or 5,000?'],
    ['0', 'Write a number above 0.'],
    ['20,000', 'The most is 12,400.'],
  ] as const) {
    await page.keyboard.type(typed);
    await page.keyboard.press('Enter');
    await page.getByText(reason).waitFor();
  }
  await page.keyboard.type('1,500');
  await page.keyboard.press('Enter');
  expect(await answer).toBe(1500);
});

test('dialogs return the answer, or a default when closed', async () => {
  const page = await visit();
  const answers = page.evaluate(async () => [
    await internals.askChoice({ title: 'Pay in' }, [
      { title: '$KORL', value: 'korl' },
      { title: 'City coins', value: 'coins' },
    ]),
    await internals.askChoice({ title: 'Pay in' }, [{ title: '$KORL', value: 'korl' }]),
    await internals.ask({ title: 'Sell it?' }),
    await internals.ask({ title: 'Sell it?' }),
    await internals.askText({ title: 'Its name?', value: 'Café' }),
    await internals.askText({ title: 'Its name?' }),
  ]);
  for (const keys of ['Tab Enter', 'Escape', 'Enter', 'Tab Enter', 'End ! Enter', 'Escape']) {
    await page.locator('dialog[open]').waitFor();
    for (const key of keys.split(' ')) await page.keyboard.press(key);
  }
  expect(await answers).toEqual(['coins', null, false, true, 'Café!', null]);
});

test('a button that is being pressed survives a rebuild', async () => {
  const page = await visit();
  await page.evaluate(() => __zezoApi?.select(39, 20));
  for (const name of [/^Pay/, 'Put this card away']) {
    await page.getByRole('button', { name }).hover();
    await page.mouse.down();
    const clicked = await page.evaluateHandle(() => {
      internals.tileCard();
      internals.zezoPanel();
      const click = new Promise<Event>((resolve) =>
        window.addEventListener('click', resolve, { once: true }),
      );
      return { button: click.then(({ target }) => (target as Element).closest('button')?.title) };
    });
    await page.mouse.up();
    expect(await clicked.evaluate(({ button }) => button)).toBe(name === 'Put this card away' ? name : '');
  }
});

test('a screen stays in place while the plot card above it grows', async () => {
  const page = await visit('@reader');
  await page.evaluate(() => {
    let lines = 0;
    internals.tileCard.after('news', () => {
      lines += 5;
      const news = document.createElement('p');
      news.style.height = `${lines}em`;
      document.getElementById('ctile')?.append(news);
    });
    __zezoApi?.select(35, 35);
  });
  // Scrolls only the panel, as the page would scroll back by itself.
  await page.evaluate(() => {
    const [panel, card] = ['cpanel', 'ctile'].map((id) => document.getElementById(id));
    // After a wheel event, the panel doesn't scroll by itself.
    panel?.dispatchEvent(new Event('wheel', { bubbles: true }));
    panel?.scrollTo(0, Number(card?.offsetHeight));
  });
  const place = async () => (await page.getByPlaceholder('Note').boundingBox())?.y ?? 0;
  const before = await place();
  await page.evaluate(() => internals.zezoPanel());
  expect(await place()).toBeCloseTo(before, -1);
  await page.evaluate(() => internals.tileCard());
  expect(await place()).toBeCloseTo(before, -1);
});

test('a screen that is opened from another page is visible, even below a long plot card', async () => {
  const page = await visit('@returning');
  await page.evaluate(() => {
    internals.tileCard.after('news', () => {
      const news = document.createElement('p');
      news.style.height = '100vh';
      document.getElementById('ctile')?.append(news);
    });
    __zezoApi?.select(35, 35);
    window.korlGo('clans');
  });
  await page.evaluate(() => {
    window.korlGo('zezo');
    internals.showScreen('bank');
  });
  const place = async () => (await page.getByText('Zezo Bank').boundingBox())?.y;
  await expect.poll(place).toBeLessThan(300);
});

test("a rebuild doesn't stop the panel from scrolling to its target", async () => {
  const page = await visit();
  await page.evaluate(() => {
    const panel = document.getElementById('cpanel') as HTMLElement;
    panel.scrollTop = 0;
    internals.glideBy(panel, 900);
    internals.zezoPanel();
  });
  await expect.poll(() => page.locator('#cpanel').evaluate((panel) => panel.scrollTop)).toBe(900);
});

test('the panel keeps its scroll position during rebuilds, and while a screen waits for a response', async () => {
  const page = await visit();
  const scrolled = () => page.locator('#cpanel').evaluate((panel) => panel.scrollTop);
  await page.evaluate(() => {
    const panel = document.getElementById('cpanel') as HTMLElement;
    panel.scrollTop = 900;
    for (let times = 0; times < 3; times++) internals.zezoPanel();
  });
  expect(await scrolled()).toBe(900);

  const answer = await page.evaluateHandle(() => {
    const fill = internals.V3P.bank as (body: HTMLElement) => void;
    const waiting: HTMLElement[] = [];
    internals.V3P.bank = (body) => {
      waiting.push(body);
    };
    return () => {
      for (const body of waiting.splice(0)) fill(body);
    };
  });
  const arrive = () => answer.evaluate((resolve) => resolve());
  for (let times = 0; times < 2; times++) await page.evaluate(() => internals.zezoPanel());
  expect(await scrolled()).toBeLessThan(900);
  await arrive();
  await expect.poll(scrolled).toBe(900);

  await page.locator('#cpanel').hover();
  await page.evaluate(() => internals.zezoPanel());
  const turned = page.evaluate(
    () => new Promise((resolve) => window.addEventListener('wheel', () => resolve(true), { once: true })),
  );
  await page.mouse.wheel(0, 1);
  await turned;
  await arrive();
  await built(page, 7);
  expect(await scrolled()).toBeLessThan(900);
});

test.each([
  ['the browser translates, though each new panel becomes longer', 'translated-ltr', '0', '200px'],
  ['has icons, though they make it shorter once they take the place of characters', 'icons', '200px', '0'],
])('the panel keeps its scroll position on a page that %s', async (_, reason, first, then) => {
  const page = await visit();
  await page.evaluate(
    ([kind, before, after]) => {
      document.documentElement.classList.add(kind);
      const panel = document.getElementById('cpanel') as HTMLElement;
      const show = (height: string) => {
        for (const title of panel.querySelectorAll<HTMLElement>('.cgh')) title.style.minHeight = height;
      };
      const change = () => show(after);
      internals.zezoPanel.after('test', () => show(before));
      new MutationObserver(() =>
        kind === 'icons' ? requestAnimationFrame(change) : setTimeout(change, 50),
      ).observe(panel, { childList: true });
      panel.scrollTop = 900;
    },
    [reason, first, then] as const,
  );
  for (const times of [2, 3]) {
    await page.evaluate(() => internals.zezoPanel());
    await built(page, times);
    await page.waitForTimeout(200);
  }
  expect(await page.locator('#cpanel').evaluate((panel) => panel.scrollTop)).toBe(900);
});

test('after a dialog closes, the focus returns to the button that opened it, even after rebuilds', async () => {
  const page = await visit();
  await page.evaluate(() => {
    internals.V3P.bank = (body) => {
      internals.v3Head(body, 'Zezo Bank');
      internals.v3Btn(body, 'Sell', () => internals.ask({ title: 'Sell it?' }));
    };
    internals.showScreen('bank');
  });
  await page.getByRole('button', { name: 'Sell' }).focus();
  await page.keyboard.press('Enter');
  await page.getByRole('dialog').waitFor();
  for (let times = 0; times < 2; times++) await page.evaluate(() => internals.zezoPanel());
  await page.keyboard.press('Escape');
  await expect.poll(() => page.evaluate(() => document.activeElement?.textContent)).toBe('Sell');
});
