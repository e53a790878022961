import { choose } from '../../core/settings.ts';
import { slot } from '../../core/slot.ts';
import { setSound, sound } from '../../core/sounds.ts';
import { ZEZO } from '../../map/state.ts';
import { $ } from '../../shared/elements.ts';
import { settings } from '../../shared/settings.ts';
import { choiceRow, switchRow } from './switches.ts';

const THEMES = { light: 'Bright', dark: 'Dark' };
const GRAPHICS = { auto: 'Auto', low: 'Smooth', high: 'Sharp' };

/** Features add further settings here, below those for the game. */
export const moreSettings = slot((_body: HTMLElement) => {});

/** Features add switches for the game here. */
export const gameChoices = slot((box: HTMLElement) => {
  const { gfx, autoMenu, snd } = settings();
  const isPhoneGame = document.documentElement.classList.contains('cityapp');
  const isOn = sound || (isPhoneGame && snd);
  switchRow(box, { title: 'Sound effects', text: 'Bells, coins and clicks', isOn }, (isOn) => setSound(isOn));
  const graphics = { title: 'Graphics', text: 'Smooth is lighter for older phones. Sharp looks best.' };
  choiceRow(box, graphics, GRAPHICS, gfx, (value) => choose({ gfx: value }));
  const colours = { title: 'Light or dark', text: 'By day or by night, on this device' };
  const { korlTheme } = globalThis;
  if (korlTheme) choiceRow(box, colours, THEMES, korlTheme.get(), korlTheme.set);
  const labels = {
    title: 'Names and labels on the map',
    text: 'Player names, street and area names',
    isOn: !ZEZO.nolab,
  };
  switchRow(box, labels, () => $('clabb')?.click());
  const menu = {
    title: 'Open the menu when I tap a plot',
    text: 'On a phone, tapping a plot opens the menu with its details',
    isOn: autoMenu,
  };
  switchRow(box, menu, (isOn) => choose({ autoMenu: isOn }));
});
