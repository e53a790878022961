/** What players draw for the NFT Studio, until they mint it. */
import { NAME } from '../../../../records/creations/creation.ts';
import { isDrawing, type NftUse, studioRules } from '../../../../records/furnishing/nft-studio.ts';
import { DAY } from '../../../../records/time.ts';
import { note } from '../../../city/earning/doings.ts';
import {
  type Call,
  int,
  type Kind,
  need,
  oneOf,
  optional,
  type Player,
  proc,
  procAfterAsking,
  text,
  unlessRefused,
} from '../../../define.ts';
import { dataAddress, keepPicture, pictureFrom } from '../../creations/pictures.ts';
import { hasLink, nameGiven } from '../../players/chat/manners.ts';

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
  async (settings, { p_kind, p_data, p_thumb }) => {
    for (const address of p_kind === 'image' ? [p_data, p_thumb] : [p_thumb]) {
      const isKept = await unlessRefused(keepPicture(settings, address).then(() => true));
      need(isKept, 'bad_art');
    }
  },
  async (call, { p_kind: kind, p_data, p_thumb, p_supply: supply, p_use: use, ...said }) => {
    const me = await call.me();
    const name = nameGiven(said.p_name, { ...NAME, refusal: 'bad_name' });
    need(name, 'bad_name');
    const about = said.p_about?.trim() || null;
    need(!about || about.length <= studioRules.about, 'bad_about');
    need(!about || !hasLink(about), 'note_check');
    need(kind === 'image' || isDrawing(p_data), 'bad_art');
    need(supply >= 1 && supply <= studioRules.editions, 'bad_supply');
    await needRoom(call, me);
    const data = kind === 'image' ? await fileOf(p_data) : p_data;
    const thumb = await fileOf(p_thumb);
    const made = await call.one<{ id: number }>`insert into nft_works
      (creator, name, about, kind, use, supply, data, thumb, made_at) values (${me.id}, ${name}, ${about}, ${kind},
        ${use}, ${supply}, ${data}, ${thumb}, ${call.now}) returning id`;
    await note(call, me, 'design');
    return { id: made?.id };
  },
);

async function fileOf(address: string) {
  const picture = await unlessRefused(Promise.resolve(address).then(pictureFrom));
  need(picture, 'bad_art');
  return picture.file;
}

async function needRoom(call: Call, { id }: Player) {
  const made = await call.one<{ drafts: number; today: number }>`select
      count(*) filter (where minted_at is null and dropped_at is null)::int as drafts,
      count(*) filter (where made_at > ${new Date(call.now.getTime() - DAY)})::int as today
    from nft_works where creator = ${id}`;
  need(made && made.drafts < studioRules.drafts, 'too_many_drafts');
  need(made.today < studioRules.savesADay, 'slow_down');
}

/** Throws a draft away. Who has paid for minting it gets it all the same. */
export const empire_nft_drop = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const dropped = await call.one`update nft_works set dropped_at = ${call.now}
    where id = ${p_id} and creator = ${me.id} and minted_at is null returning id`;
  need(dropped, 'listing_gone');
  return true;
});
