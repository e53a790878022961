import { afterEach, expect, test, vi } from 'vitest';
import { saveSettings, settings } from './settings.ts';

afterEach(() => {
  vi.unstubAllGlobals();
  globalThis.zezoChoices = undefined;
});

function stored(text: string | null) {
  const store = {
    text,
    getItem: () => store.text,
    setItem: (_key: string, value: string) => {
      store.text = value;
    },
  };
  vi.stubGlobal('localStorage', store);
  return store;
}

test('saving a setting keeps those of the phone game and of later versions', () => {
  const store = stored('{"snd":false,"vib":true,"land":true,"eco":false,"fog":3}');
  expect(settings()).toMatchObject({ lang: 'en', nSnd: true, snd: false, land: true });
  saveSettings({ lang: 'es' });
  const saved = JSON.parse(store.text ?? '');
  expect(saved).toMatchObject({ lang: 'es', autoMenu: true, snd: false, land: true, fog: 3 });
});

test.each(['{"gfx":1,"lang":null}', 'null', '"es"', '{', '[]'])('%s is no record', (text) => {
  stored(text);
  expect(settings()).toMatchObject({ gfx: 'auto', lang: 'en' });
});

test('without browser storage, settings last until the page is closed', () => {
  vi.stubGlobal('localStorage', undefined);
  saveSettings({ lang: 'zh' });
  saveSettings({ nMsg: false });
  expect(settings()).toMatchObject({ lang: 'zh', nMsg: false });
});
