import { returnToCity, zezoDraw } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { zezoFocus } from '../../map/view/camera.ts';
import { closePanel } from '../../panel/phone-panel.ts';

export function showBlock(block: number) {
  closePanel();
  returnToCity();
  ZEZO.zoom = 1;
  zezoFocus(8 * (block % 9) + 3, 8 * Math.floor(block / 9) + 3);
  zezoDraw();
}
