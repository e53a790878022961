import '../../../../page/look/creations/studio.css';
import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { toast } from '../../../core/message.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { VXHINTS } from '../generator/hints.ts';
import { crSaveBtn } from '../kit/controls.ts';
import { crModal } from '../kit/window.ts';
import { getReady } from '../models/smooth/smooth-picture.ts';
import { workByHand } from './by-hand.ts';
import { type Hand, SAID } from './editing.ts';
import { ideas } from './ideas.ts';
import { quotaLine } from './quota.ts';
import { saveRender } from './saving.ts';
import { sessionFrom } from './session.ts';
import { type Look, stageIn } from './stage.ts';
import { PAGES, type Page, type Tools } from './tools.ts';
import { wishBox } from './wish-box.ts';
import { asWork, fromWork, isEmpty, modeOf, NEW, turnedInto } from './work.ts';

/** Players say what they wish for, and there it stands. */
export function open(draft: CreationRecord | null) {
  const maker = crModal('🧊 3D Render Studio');
  maker.ov.classList.add('studio');
  getReady();
  let page: Page = 'ideas';
  const look: Look = { rot: 0, night: false, isByHand: false };
  const hand: Hand = { tool: 'paint', colour: '#3a6df0', material: 'matte', mirror: false, brush: 2 };
  const session = sessionFrom(draft ? fromWork(draft.data) : NEW, (isWorthKeeping) => {
    // Nobody is asked to save nothing.
    if (isWorthKeeping) maker.changed();
    showAll();
  });

  const stage = stageIn(maker.wrap, () => session.now, look);
  maker.onclose = stage.close;
  workByHand(stage, {
    hand,
    isReady: () => page === 'hand',
    ask: () => openPage('hand'),
    turn,
    model: () => session.now.model,
    show(model) {
      session.follow({ ...session.now, model, isByHand: true });
      stage.refresh();
    },
    changed: (model) => session.change(session.now, { ...session.now, model }),
    picked: () => showControls(),
    undo: session.undo,
  });

  const wish = wishBox({
    wish: () => session.now.desc,
    change(desc) {
      session.follow({ ...session.now, desc });
      if (!isEmpty(session.now)) maker.changed();
      wish.show(session.isBuilt());
    },
    example: () => VXHINTS[modeOf(session.now)][0] as string,
    build,
  });
  maker.side.before(wish.form);

  /** With their pictures, which take the page a moment. */
  const examples = new Map<string, HTMLElement>();
  const tools: Tools = {
    making: () => session.now,
    hand,
    turn: (to) => session.change(turnedInto(session.now, to)),
    set: (to) => session.show({ ...session.now, ...to }),
    ideas(mode) {
      const known = examples.get(mode) ?? ideas(mode, wishFor);
      examples.set(mode, known);
      return known;
    },
    async clear() {
      if (isEmpty(session.now)) return;
      if (await ask({ title: 'Clear the whole model?', yes: 'Clear', no: 'Keep it' })) session.clear();
    },
    again: () => showControls(),
    name: () => maker.draft?.name,
    rename(name) {
      if (maker.draft) maker.draft = { ...maker.draft, name };
      maker.changed();
    },
    quota: draft ? null : quotaLine(),
  };
  const tabs = el('nav');
  const controls = el('div', 'sttools');
  maker.side.append(tabs, controls);
  const saving = crSaveBtn(maker.side, null, (button) => saveRender(maker, () => session.now, button));

  const onStage = el('div', 'stview');
  const undoing = v3Btn(onStage, '↶ Undo', session.undo, 'ghost');
  v3Btn(onStage, '↻ Turn', () => turn(1), 'ghost');
  const light = v3Btn(onStage, '', () => lookFrom({ night: !look.night }), 'ghost');
  const said = el('p', 'stsaid');
  maker.wrap.append(onStage, said);

  function build(isAnother: boolean) {
    const [example, ...others] = VXHINTS[modeOf(session.now)];
    if (!session.now.desc.trim()) return toast(`Describe your idea first, for example: ${example}`);
    if (page === 'hand') openPage('ideas');
    if (session.build(isAnother)) return;
    const hints = [example, ...others.slice(0, 2)].join(', ');
    toast(`I made an abstract sculpture. Try words like: ${hints}`);
  }

  function wishFor(desc: string) {
    session.follow({ ...session.now, desc });
    build(false);
  }

  function turn(quarters: number) {
    lookFrom({ rot: (look.rot + quarters + 4) % 4 });
  }

  function lookFrom(now: Partial<Look>) {
    Object.assign(look, now);
    showAll();
  }

  function openPage(next: Page) {
    page = next;
    look.isByHand = page === 'hand';
    stage.mark(null);
    showControls();
    maker.side.scrollTop = 0;
  }

  function showAll() {
    stage.refresh();
    showControls();
  }

  function showControls() {
    const isBare = isEmpty(session.now);
    wish.show(session.isBuilt());
    saving.parentElement?.toggleAttribute('hidden', isBare);
    const entries = Object.entries(PAGES).map(([key, { title }]) => [key as Page, title] as const);
    tabs.replaceChildren(choiceOf('Studio', entries, page, openPage));
    controls.replaceChildren();
    PAGES[page].show(controls, tools);
    maker.ov.classList.toggle('byhand', look.isByHand);
    const greeting = isBare ? 'Say what you wish for, and there it stands.' : '';
    said.textContent = look.isByHand ? SAID[hand.tool] : greeting;
    undoing.hidden = !session.canUndo();
    light.textContent = look.night ? '☀️ Day' : '🌙 Night';
  }

  showControls();
  maker.guard({
    maker: 'render',
    draft,
    read: () => ({ ...asWork(session.now), desc: session.now.desc }),
    show(left: Record<string, unknown>) {
      session.restore(left);
      showAll();
    },
  });
}
