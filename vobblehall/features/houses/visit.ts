/*
 * Opens a window in which a player looks at a house in 3D, with buttons to turn it, zoom, and
 * change its roof, walls and storey. The window appears at once with a message, and `open` fills
 * it when the viewer's code has arrived. `view` holds what is shown: `change` merges into it,
 * passes it to the house and rebuilds the buttons. `house` stays undefined until the viewer has
 * loaded, so calls to it are optional.
 */
import '../../../page/look/houses/visit.css';
import { type HouseDesign, STOREYS, storeysOf, UPPER } from '../../../records/houses/house-design.ts';
import { describeFailure, part } from '../../core/parts.ts';
import { coverPage } from '../../map/frame/frame-loop.ts';
import { choiceOf, v3Btn } from '../../panel/kit.ts';
import { el } from '../../shared/elements.ts';
import type { HouseView } from './view-3d/viewer.ts';

interface Visited {
  title: string;
  design: HouseDesign;
}

/**
 * These modules are fetched when `load` is called, not together with this one.
 */
const viewer = part(() => import('./view-3d/viewer.ts'));
const forOthers = part(() => import('./build-in-3d/korl-3d.ts'));
/** The order in which the button changes the walls. */
const NEXT_WALLS = { up: 'down', down: 'cut', cut: 'up' } as const;

export function visitHouse(visited: Visited) {
  // Loads the 3D view while the window opens.
  viewer.load().catch(() => {});
  // One visit at a time: a second call leaves the open window as it is.
  if (document.querySelector('.hvisit')) return;
  const { title, design } = visited;
  const dialog = el('dialog', 'hvisit');
  dialog.ariaLabel = title;
  const stage = el('div', 'hvstage');
  // Focuses the house, so that no button is highlighted at the start.
  stage.tabIndex = -1;
  stage.autofocus = true;
  const controls = el('footer');
  const head = el('header');
  head.append(el('b', null, title));
  // `close` is declared further down, so it is wrapped in a function that reads it at the press.
  v3Btn(head, '✕', () => close(), 'ghost').ariaLabel = 'Close';
  dialog.append(stage, head, controls);

  let view = viewOf(design);
  let house: ReturnType<NonNullable<typeof viewer.loaded>['showHouse']> | undefined;
  const close = coverPage(
    dialog,
    () => house?.close(),
    () => visitHouse(visited),
  );
  void open();

  async function open() {
    say('Loading the 3D view…');
    // After a failure, `arrived` is undefined and the stage keeps the message with its button. The
    // button calls `open` again unless the failure brings its own action.
    const arrived = await viewer.load().catch((failure) => {
      const { action = { text: 'Try again', press: open } } = describeFailure(failure);
      if (dialog.isConnected)
        v3Btn(say('The 3D view could not load. Check your connection.'), action.text, action.press);
    });
    // The window may have been closed during the download. A house made now would miss the closing
    // callback, which would have run already.
    if (!arrived || !dialog.isConnected) return;
    stage.replaceChildren();
    house = arrived.showHouse(stage, view);
    // Fetched ahead, once the house has been set up. A failure here doesn't disturb the visit.
    forOthers.load().catch(() => {});
    if (house) showControls();
    else say('3D does not work on this device.');
  }

  function say(text: string) {
    const message = el('p');
    message.append(text);
    stage.replaceChildren(message);
    return message;
  }

  function change(next: Partial<HouseView>) {
    view = { ...view, ...next };
    house?.show(view);
    showControls();
  }

  // Rebuilds the buttons, as the pressed state of the roof, the next wall mode and the choice of
  // storeys depend on `view`.
  function showControls() {
    const { hasRoof, walls, storey } = view;
    const looks = el('div');
    looks.dataset.again = '';
    const round = (text: string, label: string, press: () => unknown) => {
      const button = v3Btn(looks, text, press, 'ghost');
      button.ariaLabel = label;
      button.title = label;
    };
    round('⟲', 'Turn left', () => house?.turn(-1));
    round('⟳', 'Turn right', () => house?.turn(1));
    round('+', 'Zoom in', () => house?.zoom(0.8));
    // The inverse of 0.8, so zooming in and out once cancel out.
    round('−', 'Zoom out', () => house?.zoom(1.25));
    const rooms = el('div');
    const roof = v3Btn(rooms, 'Roof', () => change(withRoof(!hasRoof, view)), 'ghost');
    roof.ariaPressed = String(hasRoof);
    // A roof goes with raised walls only. Under a roof the walls are `up`, so a press makes them
    // `down` and takes the roof off.
    v3Btn(
      rooms,
      'Walls',
      () => change({ walls: NEXT_WALLS[walls], hasRoof: hasRoof && NEXT_WALLS[walls] === 'up' }),
      'ghost',
    );
    const storeys = storeysOf(design);
    const names = storeys.map((_, index) => [index, STOREYS[index] ?? ''] as const);
    controls.replaceChildren(
      ...(storeys.length > 1 && !hasRoof
        ? [
            choiceOf('Storeys', names, Math.min(storey, storeys.length - 1), (index) =>
              change({ storey: index }),
            ),
          ]
        : []),
      looks,
      rooms,
    );
  }
}

/** The first view of a house: from outside, with its roof. */
function viewOf({ l2, l3, l4, ...ground }: HouseDesign): HouseView {
  // As on the map, missing storeys leave no gap.
  const upper = [l2, l3, l4].filter((level) => level !== undefined);
  // Closes gaps: with `l3` but no `l2`, the level of `l3` moves to the first upper key.
  const levels = Object.fromEntries(upper.map((level, index) => [UPPER[index], level]));
  // The number of upper levels is also the index of the highest storey, and 0 for a house with a
  // ground floor alone.
  return { design: { ...ground, ...levels }, storey: upper.length, walls: 'up', hasRoof: true };
}

/** Without the roof, walls in front are lowered, too, as players want to look into the rooms. */
function withRoof(hasRoof: boolean, { walls }: HouseView): Partial<HouseView> {
  // Taking the roof off the first view turns `up` into `cut`. Putting it back raises the walls
  // again.
  return { hasRoof, walls: hasRoof ? 'up' : walls === 'up' ? 'cut' : walls };
}
