import { part } from '../../../core/parts.ts';
import { otherView } from '../builder/view.ts';

const solidView = part(() => import('./solid-view.ts'));

/** Players draw their houses in 3D wherever the device shows them fluently, and may choose it elsewhere. */
export function install() {
  if ('WebGL2RenderingContext' in globalThis) otherView.fill('3D', solidView.bring);
}
