import type { MeRecord } from '../../../../records/city.ts';
import { type AvatarLook, LOOK } from '../../../../records/players/looks.ts';
import { rpc } from '../../../core/backend.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { type Form, mergeForm, saveForm } from '../../../map/sync/forms.ts';
import { v3Load } from '../../../map/sync/town-news.ts';
import { V3 } from '../../../map/town.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { openScreen } from '../../../panel/screens.ts';
import { randomItem } from '../../../shared/chance.ts';
import { el } from '../../../shared/elements.ts';
import { doStep } from '../../guide/go-to-step.ts';
import { choiceRows } from './look-choices.ts';
import { v5StageLook } from './stage.ts';

/** The unsaved look, kept when the panel is rebuilt. */
let draft: Form<AvatarLook> | undefined;

export function screen(body: HTMLElement, me: MeRecord) {
  const form = mergeForm(draft, lookOf(me));
  draft = form;
  const look = form.here;
  v3Head(body, '🧍 Your look', 'How you walk around Korl Zezo');
  const editor = el('div', 'clook');
  const stage = el('canvas');
  Object.assign(stage, { width: 420, height: 520 });
  const [preview, controls] = [el('div'), el('div')];
  const tools = el('div', 'crow');
  preview.append(stage);
  controls.append(tools);
  editor.append(preview, controls);
  body.append(editor);
  v3Btn(body, 'Save my look', (button) => doStep('changeLook', () => save(form, button)));

  let time = 0;
  const isOn = { walk: false, turn: false };
  // Only shows the hat, as an outfit would hide the chosen colours.
  const hat = me.perks?.avatar?.hat ?? null;
  function paint() {
    const phase = isOn.walk ? time : 0.0001 + 0.02 * Math.sin(time / 4);
    v5StageLook(stage, look, { hat }, phase, look.topc, isOn.turn);
  }
  function toggle(text: string, option: keyof typeof isOn) {
    const button = v3Btn(tools, text, switchOver, 'ghost');
    function switchOver() {
      isOn[option] = !isOn[option];
      button.ariaPressed = `${isOn[option]}`;
      paint();
    }
    button.ariaPressed = 'false';
  }
  toggle('🚶 Walk', 'walk');
  toggle('↔ Turn', 'turn');
  const showChoices = choiceRows(controls, look, change);
  function change() {
    showChoices();
    paint();
  }
  function surprise() {
    Object.assign(look, randomLook());
    change();
  }
  v3Btn(tools, '🎲 Random', surprise, 'ghost');
  change();

  const timer = setInterval(() => {
    time += 0.18;
    if (stage.isConnected) return paint();
    clearInterval(timer);
    if (openScreen() !== 'look') draft = undefined;
  }, 60);
  body.append(el('small', null, 'Hats and gold outfits from the Style shop go on top of your look.'));
}

async function save(form: Form<AvatarLook>, button: HTMLButtonElement) {
  const read = async () => lookOf(await rpc('empire_me'));
  const args = (look: AvatarLook) => ({ p_look: look });
  const saved = await saveForm('empire_set_look', { form, read, args }, () => '🧍 Looking good!', button);
  if (!saved) return;
  V3.av[myKey()] = { ...V3.av[myKey()], look: saved };
  void v3Load(true);
  return saved;
}

function lookOf({ look }: Pick<MeRecord, 'look'>): AvatarLook {
  return { ...defaultLook(), ...look };
}

function defaultLook(): AvatarLook {
  const { hairc, topc, legsc, shoec } = LOOK;
  const colours = { hairc: hairc[0], topc: topc[0], legsc: legsc[0], shoec: shoec[0] };
  return { skin: 1, hair: 1, top: 0, legs: 0, acc: 0, ...colours };
}

function randomLook(): AvatarLook {
  const placeIn = ({ length }: readonly string[]) => Math.floor(Math.random() * length);
  return {
    skin: placeIn(LOOK.skin),
    hair: placeIn(LOOK.hair),
    hairc: randomItem(LOOK.hairc),
    top: placeIn(LOOK.top),
    topc: randomItem(LOOK.topc),
    legsc: randomItem(LOOK.legsc),
    shoec: randomItem(LOOK.shoec),
    acc: placeIn(LOOK.acc),
  };
}
