/** Drafts in the NFT Studio, until they are minted. */
import { NAME } from '../../../../records/creations/creation.ts';
import { isDrawing, type NftUse, studioRules } from '../../../../records/furnishing/nft-studio.ts';
import { DAY } from '../../../../records/time.ts';
import { recordAction } from '../../../city/earning/doings.ts';
import {
  type Arguments,
  int,
  type Kind,
  need,
  oneOf,
  optional,
  type Player,
  proc,
  procAfterAsking,
  type Reading,
  Refused,
  text,
} from '../../../define.ts';
import { dataAddress, pictureFrom, savePicture } from '../../creations/pictures.ts';
import { checkedText, faultInNote, hasLinkOrScam } from '../../players/chat/manners.ts';

const artwork: Kind<string> = (value): value is string =>
  typeof value === 'string' && value.length <= studioRules.picture;

const work = {
  p_name: text,
  p_about: optional(text),
  p_kind: oneOf('pixel', 'image'),
  p_data: artwork,
  p_thumb: dataAddress,
  p_supply: int,
  p_use: oneOf<NftUse>('art', 'furniture', 'decor', 'garden'),
};

export const empire_nft_create2 = procAfterAsking(
  work,
  async (settings, args, account, read) => {
    const { pictures } = workFrom(args);
    await read(async (call) => needRoom(call, await call.me()));
    for (const address of pictures) await savePicture(settings, account, address);
  },
  async (call, args) => {
    const me = await call.me();
    const { name, about, data, thumb } = workFrom(args);
    await needRoom(call, me);
    const created = await call.one<{ id: number }>`insert into nft_works
      (creator, name, about, kind, use, supply, data, thumb, made_at) values (${me.id}, ${name}, ${about},
        ${args.p_kind}, ${args.p_use}, ${args.p_supply}, ${data}, ${thumb}, ${call.now}) returning id`;
    await recordAction(call, me, 'design');
    return { id: created?.id };
  },
);

/** Validates a work. Returns what to store, and the pictures to upload. */
function workFrom({ p_name, p_about, p_kind, p_data, p_thumb, p_supply }: Arguments<typeof work>) {
  const name = checkedText(p_name, { ...NAME, refusal: 'bad_name', check: faultInNote });
  need(name, 'bad_name');
  const about = p_about?.trim() || null;
  need(!about || about.length <= studioRules.about, 'bad_about');
  need(!about || !hasLinkOrScam(about), 'note_check');
  need(p_supply >= 1 && p_supply <= studioRules.editions, 'bad_supply');
  const thumb = fileOf(p_thumb);
  if (p_kind === 'image') return { name, about, data: fileOf(p_data), thumb, pictures: [p_data, p_thumb] };
  need(isDrawing(p_data), 'bad_art');
  return { name, about, data: p_data, thumb, pictures: [p_thumb] };
}

function fileOf(address: string) {
  try {
    return pictureFrom(address).file;
  } catch {
    throw new Refused('bad_art');
  }
}

async function needRoom(call: Reading, { id }: Player) {
  const drafts = await call.one<{ drafts: number; today: number }>`select
      count(*) filter (where minted_at is null and dropped_at is null)::int as drafts,
      count(*) filter (where made_at > ${new Date(call.now.getTime() - DAY)})::int as today
    from nft_works where creator = ${id}`;
  need(drafts && drafts.drafts < studioRules.drafts, 'too_many_drafts');
  need(drafts.today < studioRules.savesADay, 'slow_down');
}

/** Deletes a draft. If its minting is already paid, it is minted all the same. */
export const empire_nft_drop = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const dropped = await call.one`update nft_works set dropped_at = ${call.now}
    where id = ${p_id} and creator = ${me.id} and minted_at is null returning id`;
  need(dropped, 'listing_gone');
  return true;
});
