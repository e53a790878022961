import { part } from '../../../core/parts.ts';
import { otherView } from '../builder/view.ts';

const solidView = part(() => import('./solid-view.ts'));

/** Adds a 3D view to the house builder, if the browser supports WebGL 2. */
export function install() {
  if ('WebGL2RenderingContext' in globalThis) otherView.fill('3D', solidView.load);
}
