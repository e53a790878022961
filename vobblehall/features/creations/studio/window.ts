import '../../../../page/look/creations/studio.css';
import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { crSaveBtn } from '../kit/controls.ts';
import { crModal } from '../kit/window.ts';
import { warmUpWorkers } from '../models/smooth/smooth-picture.ts';
import { workByHand } from './by-hand.ts';
import { controls } from './controls.ts';
import type { ToolState } from './editing.ts';
import { quotaLine } from './quota.ts';
import { saveRender } from './saving.ts';
import { sessionFrom } from './session.ts';
import { type Look, stageIn } from './stage.ts';
import { viewButtons } from './view-buttons.ts';
import { askForWish, exampleFor, explainMissing, wishBox } from './wish-box.ts';
import { asWork, isEmpty, NEW_WORK, parseWork } from './work.ts';

export function open(draft: CreationRecord | null) {
  const maker = crModal('🧊 3D Render Studio');
  maker.ov.classList.add('studio');
  warmUpWorkers();
  const look: Look = { rot: 0, night: false };
  const hand: ToolState = { tool: 'add', colour: '#e84142', material: 'matte', mirror: false, brush: 1 };
  const session = sessionFrom(
    draft ? { ...parseWork(draft.data), name: draft.name } : NEW_WORK,
    (isWorthKeeping) => {
      // An empty model isn't worth saving.
      if (isWorthKeeping) maker.changed();
      showAll();
    },
  );

  const stage = stageIn(maker.wrap, () => session.now, look);
  maker.onclose = stage.close;
  const view = viewButtons(maker.wrap, session, look, showAll);
  const wish = wishBox({
    wish: () => session.now.desc,
    change(desc) {
      session.follow({ ...session.now, desc });
      if (!isEmpty(session.now)) maker.changed();
      wish.show(session.isBuilt());
    },
    example: () => exampleFor(session.now),
    build,
  });
  const showTools = controls(maker, session, {
    hand,
    quota: draft ? null : quotaLine(),
    wish: wish.form,
    wishFor(desc) {
      session.follow({ ...session.now, desc });
      build(false);
    },
    again: showControls,
  });
  crSaveBtn(maker.side, null, (button) => saveRender(maker, () => session.now, button));

  workByHand(stage, {
    hand,
    turn: view.turn,
    model: () => session.now.model,
    show(model) {
      session.follow({ ...session.now, model, isByHand: true });
      stage.refresh();
    },
    changed: (model) => session.change(session.now, { ...session.now, model }),
    picked: showControls,
    undo: session.undo,
  });

  function build(isAnother: boolean) {
    if (!session.now.desc.trim()) return askForWish(session.now);
    explainMissing(session.now, session.build(isAnother));
  }

  function showAll() {
    stage.refresh();
    showControls();
  }

  function showControls() {
    wish.show(session.isBuilt());
    showTools();
    view.show(hand);
  }

  showControls();
  maker.guard({
    maker: 'render',
    draft,
    read() {
      const { desc, name } = session.now;
      return { ...asWork(session.now), desc, name };
    },
    show(left: Record<string, unknown>) {
      session.restore(left);
      showAll();
    },
  });
}
