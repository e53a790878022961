import '../../../../page/look/creations/studio.css';
import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { vxNew } from '../../../../records/creations/voxels.ts';
import { toast } from '../../../core/message.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { VXHINTS } from '../generator/hints.ts';
import { crSaveBtn } from '../kit/controls.ts';
import { crSaveNft } from '../kit/saving.ts';
import { crModal } from '../kit/window.ts';
import { workByHand } from './by-hand.ts';
import { type Hand, SAID } from './editing.ts';
import { quotaLine } from './quota.ts';
import { pictureFor } from './saved-picture.ts';
import { type Look, stageIn } from './stage.ts';
import { PAGES, type Page, type Tools } from './tools.ts';
import { wishBox } from './wish-box.ts';
import { asWork, built, fromWork, isEmpty, type Making, modeOf, NEW, nameFrom, turnedInto } from './work.ts';

const MOST_STEPS = 40;
const MOST_TEXT = 58_000;

/** Players say what they wish for, and there it stands. */
export function open(draft: CreationRecord | null) {
  const maker = crModal('🧊 3D Render Studio');
  maker.ov.classList.add('studio');
  let making: Making = draft ? fromWork(draft.data) : NEW;
  let version = 0;
  /** The wish that stands there. */
  let wished = draft ? making.desc : '';
  let page: Page = 'ideas';
  const past: Making[] = [];
  const look: Look = { rot: 0, night: false, isByHand: false };
  const hand: Hand = { tool: 'paint', colour: '#3a6df0', material: 'matte', mirror: false, brush: 2 };

  /** Goes on with something else, which can be taken back. */
  function change(next: Making, before = making) {
    past.push(before);
    if (past.length > MOST_STEPS) past.shift();
    show(next);
  }

  function show(next: Making) {
    // Nobody is asked to save nothing.
    if (!isEmpty(making) || !isEmpty(next)) maker.changed();
    making = next;
    stage.refresh();
    showControls();
  }

  function build(isAnother: boolean) {
    const [example, ...others] = VXHINTS[modeOf(making)];
    if (!making.desc.trim()) return toast(`Describe your idea first, for example: ${example}`);
    version = isAnother ? version + 1 : 0;
    wished = making.desc;
    const { found, making: next } = built(making, version);
    look.isByHand = false;
    if (page === 'hand') page = 'ideas';
    change(next);
    if (found) return;
    const hints = [example, ...others.slice(0, 2)].join(', ');
    toast(`I made an abstract sculpture. Try words like: ${hints}`);
  }

  function undo() {
    const before = past.pop();
    // The wish stays as it is: it may have been changed since.
    if (before) show({ ...before, desc: making.desc });
  }

  const tools: Tools = {
    making: () => making,
    hand,
    turn: (to) => change(turnedInto(making, to)),
    set: (to) => show({ ...making, ...to }),
    wish(text) {
      making = { ...making, desc: text };
      build(false);
    },
    async clear() {
      if (isEmpty(making) || !(await ask({ title: 'Clear the whole model?', yes: 'Clear', no: 'Keep it' })))
        return;
      const { X, Y, Z } = making.model;
      change({ ...making, model: vxNew(X, Y, Z), isByHand: true });
    },
    again: () => showControls(),
    quota: draft ? null : quotaLine(),
  };

  const stage = stageIn(maker.wrap, () => making, look);
  stage.canvas.ariaLabel = 'Your model. Arrow keys point at it, and Enter uses the tool.';
  maker.onclose = stage.close;
  workByHand(stage, {
    hand,
    isReady: () => page === 'hand',
    ask: () => openPage('hand'),
    model: () => making.model,
    show(model) {
      making = { ...making, model, isByHand: true };
      stage.refresh();
    },
    changed: (model) => change(making, { ...making, model }),
    picked: () => showControls(),
    undo,
  });

  const wish = wishBox({
    wish: () => making.desc,
    change(desc) {
      making = { ...making, desc };
      if (!isEmpty(making)) maker.changed();
      wish.show(isBuilt());
    },
    example: () => VXHINTS[modeOf(making)][0] as string,
    build,
  });
  maker.side.before(wish.form);
  const tabs = el('nav');
  const controls = el('div', 'sttools');
  maker.side.append(tabs, controls);
  const saving = crSaveBtn(maker.side, null, save);

  const onStage = el('div', 'stview');
  const undoing = v3Btn(onStage, '↶ Undo', undo, 'ghost');
  v3Btn(onStage, '↻ Turn', () => seen({ rot: (look.rot + 1) % 4 }), 'ghost');
  const light = v3Btn(onStage, '', () => seen({ night: !look.night }), 'ghost');
  const said = el('p', 'stsaid');
  maker.wrap.append(onStage, said);

  function seen(now: Partial<Look>) {
    Object.assign(look, now);
    stage.refresh();
    showControls();
  }

  function openPage(next: Page) {
    page = next;
    look.isByHand = page === 'hand';
    stage.mark(null);
    showControls();
    maker.side.scrollTop = 0;
  }

  const isBuilt = () => !isEmpty(making) && Boolean(wished.trim()) && making.desc === wished;

  function showControls() {
    wish.show(isBuilt());
    saving.parentElement?.toggleAttribute('hidden', isEmpty(making));
    const entries = Object.entries(PAGES).map(([key, { title }]) => [key as Page, title] as const);
    tabs.replaceChildren(choiceOf('Studio', entries, page, openPage));
    controls.replaceChildren();
    PAGES[page].show(controls, tools);
    maker.ov.classList.toggle('byhand', look.isByHand);
    said.textContent = look.isByHand
      ? SAID[hand.tool]
      : isEmpty(making)
        ? 'Say what you wish for, and there it stands.'
        : '';
    undoing.hidden = !past.length;
    light.textContent = look.night ? '☀️ Day' : '🌙 Night';
  }

  async function save(button: HTMLButtonElement) {
    const work = asWork(making);
    if (!work) return toast('Your model is empty. Describe your idea and press Render it.');
    if (JSON.stringify(work).length > MOST_TEXT)
      return toast('This model is too detailed to save. Remove some blocks or use the 2×2 size.');
    const text = button.textContent;
    Object.assign(button, { disabled: true, textContent: '✨ Rendering…' });
    const picture = await pictureFor(making).catch(() => null);
    Object.assign(button, { disabled: false, textContent: text });
    if (!picture) return toast('The picture could not be made. Please try again.');
    const { cat, ...data } = work;
    return crSaveNft(maker, cat, picture, data, nameFrom(making), work.desc || null, button);
  }

  showControls();
  maker.guard({
    maker: 'render',
    draft,
    read: () => ({ ...asWork(making), desc: making.desc, cat: making.cat }),
    show(left: Record<string, unknown>) {
      making = fromWork(left);
      wished = making.desc;
      stage.refresh();
      showControls();
    },
  });
}
