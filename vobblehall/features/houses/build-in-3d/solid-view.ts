import { toast } from '../../../core/message.ts';
import { DAYENV } from '../../../map/light/light.ts';
import { v3Btn } from '../../../panel/kit.ts';
import type { Editor } from '../builder/editor.ts';
import type { BuilderView, ViewPlace } from '../builder/view.ts';
import { LVH } from '../view-3d/heights.ts';
import { storeysAt } from '../view-3d/storeys.ts';
import { type HouseView, showHouse } from '../view-3d/viewer.ts';
import { Ghost } from './ghost.ts';
import { Marks } from './marks.ts';

export { install } from './korl-3d.ts';

/** The distance from which all four corners of the lot are visible, in cells. */
const WHOLE_LOT_DISTANCE = 24;
let isExplained = false;

/** Opens the builder's 3D view, lit as at noon. Returns null if the device doesn't support it. */
export function open({ host, canvas, controls }: ViewPlace): BuilderView | null {
  const empty: HouseView = { design: {}, storey: 0, walls: 'cut', hasRoof: false };
  const house = showHouse(host, empty, {
    ...{ pointer: canvas, draws: true, hour: DAYENV },
    start: { tilt: 0.85, distance: WHOLE_LOT_DISTANCE },
  });
  if (!house) return null;
  canvas.getContext('2d')?.reset();
  const marks = new Marks(house.group);
  const ghost = new Ghost(house.group, house.light);
  let current = empty;
  let storeys = storeysAt({});

  const turnButtons = [
    v3Btn(controls, '⟲', () => house.turn(-1), 'ghost'),
    v3Btn(controls, '⟳', () => house.turn(1), 'ghost'),
  ];
  for (const [index, button] of turnButtons.entries())
    button.ariaLabel = button.title = index ? 'Turn right' : 'Turn left';
  controls.prepend(...turnButtons);

  if (!isExplained) toast('3D: right-drag or two fingers to turn, scroll or pinch to zoom.');
  isExplained = true;

  function viewOf({ d, lvl, walls, roofPrev }: Editor): HouseView {
    return {
      design: d,
      storey: lvl,
      walls: roofPrev ? 'up' : walls,
      hasRoof: roofPrev,
    };
  }

  return {
    draw(editor) {
      const view = viewOf(editor);
      const isNew = (Object.keys(view) as (keyof HouseView)[]).some((key) => view[key] !== current[key]);
      if (view.design !== current.design) storeys = storeysAt(view.design);
      if (isNew) house.show(view);
      current = view;
      marks.show(editor);
      ghost.show(editor, storeys);
      house.request();
    },
    placeAt: (clientX, clientY, { lvl }, up = 0) => house.spotAt(clientX, clientY, LVH * (lvl + up)),
    isTall({ lvl }, wall) {
      const storey = storeys.find(({ index }) => index === lvl);
      return storey ? house.isHigh(storey, wall) : false;
    },
    isSolid: true,
    look: house.look,
    zoom: (factor) => house.zoom(1 / factor),
    close() {
      for (const button of turnButtons) button.remove();
      marks.free();
      ghost.free();
      house.close();
      host.style.removeProperty('background');
    },
  };
}

/** Whether the browser draws 3D on a graphics card. Software rendering is too slow for building. */
export function isFluent() {
  const graphics = document.createElement('canvas').getContext('webgl2');
  const names = graphics?.getExtension('WEBGL_debug_renderer_info');
  const name = names ? String(graphics?.getParameter(names.UNMASKED_RENDERER_WEBGL)) : '';
  graphics?.getExtension('WEBGL_lose_context')?.loseContext();
  return Boolean(graphics) && !/swiftshader|llvmpipe|software|basic render/i.test(name);
}
