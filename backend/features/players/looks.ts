import { type AvatarLook, LOOK, lookFrom } from '../../../records/players/looks.ts';
import type { Avatar } from '../../../records/town.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { type Dice, pick, seededDice } from '../../city/founding/dice.ts';
import { aiPlayersOf } from '../../city/neighbours/neighbours.ts';
import { json, need, once, proc, recordPart } from '../../define.ts';

declare module '../../define.ts' {
  interface Player {
    /** The player's look, and the styles that they wear. */
    worn: Avatar;
  }
}

export const ownLook = recordPart(async (_call, { worn }) => ({ look: worn.look ?? null }));

export const empire_set_look = proc({ p_look: json }, async (call, { p_look }) => {
  const me = await call.me();
  const look = lookFrom(p_look);
  need(look, 'bad_look');
  await call.all`update players set worn = worn || jsonb_build_object('look', ${JSON.stringify(look)}::jsonb)
    where id = ${me.id}`;
  await recordAction(call, me, 'changeLook');
  return look;
});

/** Gives each AI player a different look. */
export const firstLooks = once(async (call) => {
  const dice = seededDice(7);
  const used = new Set<string>();
  for (const { id } of await aiPlayersOf(call)) {
    let look = JSON.stringify(anyLook(dice));
    while (used.has(look)) look = JSON.stringify(anyLook(dice));
    used.add(look);
    await call.all`update players set worn = jsonb_build_object('look', ${look}::jsonb) || worn where id = ${id}`;
  }
});

/** Indexes of the choices in `LOOK`. Repeated ones are more frequent. */
const HAIR = [0, 1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 4, 4, 4, 5, 5, 6];
const TOPS = [0, 0, 0, 1, 1, 2, 2, 3];
const EXTRAS = [0, 0, 0, 0, 1, 1, 2, 3, 4, 4];
/** The darkest skin tones rarely come with fair hair. */
const HAIR_COLOURS = { fair: [0, 1, 1, 2, 2, 3, 3, 4, 5, 6, 7], dark: [0, 0, 0, 0, 1, 1, 2, 4, 6, 7] };

function anyLook(dice: Dice): AvatarLook {
  const skin = Math.floor(dice() * LOOK.skin.length);
  return {
    skin,
    hair: pick(HAIR, dice),
    hairc: LOOK.hairc[pick(skin < 3 ? HAIR_COLOURS.fair : HAIR_COLOURS.dark, dice)] as string,
    top: pick(TOPS, dice),
    topc: pick(LOOK.topc, dice),
    legs: 0,
    legsc: pick(LOOK.legsc, dice),
    shoec: pick(LOOK.shoec, dice),
    acc: pick(EXTRAS, dice),
  };
}
