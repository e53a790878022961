import { MCCAT } from '../../../../../records/worlds/my-zezo/menu.ts';
import { itemIcon } from '../../../../panel/item-tile.ts';
import { choiceOf } from '../../../../panel/kit.ts';
import { closePanel } from '../../../../panel/phone-panel.ts';
import { el } from '../../../../shared/elements.ts';
import { mcName } from '../names.ts';
import { MC, type Tool, takeTool } from '../state.ts';

const TOOLS: [Tool, string][] = [
  ['place', '🏗️ Build'],
  ['turn', '↻ Turn'],
  ['erase', '🧹 Bulldoze'],
];
/** -1 lets buildings face their street. */
const FACINGS: [number, string, name?: string][] = [
  [-1, 'Street'],
  [0, '↙', 'Down to the left'],
  [1, '↘', 'Down to the right'],
  [2, '↗', 'Up to the right'],
  [3, '↖', 'Up to the left'],
];
const KEYS =
  'Tip: tap a tile to build. Turn the map with the arrows on the map. Keys: R turns, B builds, X bulldozes, F centres.';

export function showTools(body: HTMLElement) {
  body.append(choiceOf('Tool', TOOLS, MC.tool, (tool) => takeTool(tool)));
  if (MC.tool === 'place') {
    showFacing(body);
    showGroups(body);
  }
  body.append(el('small', null, KEYS));
}

function showFacing(body: HTMLElement) {
  const row = el('div', 'mcfacing');
  row.dataset.noicon = '';
  const choose = (rot: number) => {
    MC.rot = rot;
  };
  row.append(el('span', null, 'Facing: '), choiceOf('Facing', FACINGS, MC.rot, choose));
  body.append(row);
}

function showGroups(body: HTMLElement) {
  for (const [label, codes] of MCCAT) body.append(el('h4', 'cqh', label), groupOf(codes.split(' ')));
}

function groupOf(codes: string[]) {
  const grid = el('div', 'cqs mcmenu');
  grid.append(...codes.map(tileOf));
  return grid;
}

function tileOf(code: string) {
  const isPicked = MC.pick === code;
  const tile = el('button', 'citem');
  tile.type = 'button';
  tile.ariaPressed = String(isPicked);
  tile.append(itemIcon(code === 'road' ? 'rd_EW' : code), el('b', null, mcName(code)));
  tile.onclick = () => {
    takeTool('place', code);
    closePanel();
  };
  return tile;
}
