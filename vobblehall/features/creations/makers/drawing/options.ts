import { v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { slider } from '../../kit/slider.ts';
import type { Pen } from './stroke.ts';

export function optionsFor(pen: Pen) {
  const options = el('div', 'coptions');
  options.append(
    slider('Size', { min: 1, max: 60, step: 1, value: pen.size }, (size) => {
      pen.size = size;
    }),
    slider('Opacity', { min: 10, max: 100, step: 5, value: 100 * pen.opacity }, (percent) => {
      pen.opacity = percent / 100;
    }),
  );
  toggle('Filled shapes', (isFilled) => {
    pen.isFilled = isFilled;
  });
  toggle('🪞 Mirror', (isMirrored) => {
    pen.isMirrored = isMirrored;
  });
  return options;

  function toggle(name: string, set: (isOn: boolean) => void) {
    const button = v3Btn(options, name, () => switchTo(button.ariaPressed !== 'true'), 'ghost');
    const switchTo = (isOn: boolean) => {
      button.ariaPressed = String(isOn);
      set(isOn);
    };
    switchTo(false);
  }
}
