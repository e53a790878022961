/** The first works in the Studio are by AI players. The city sells them, so AI players don't compete with others. */
import works from '../../../content/furnishing/editions.json' with { type: 'json' };
import { once } from '../../../define.ts';

export const neighboursEditions = once(async (call) => {
  for (const { by, korl, ...work } of works) {
    const creator = await call.one<{ id: string }>`select id from players where handle = ${`@${by}`}`;
    if (!creator) continue;
    const times = { made_at: call.now, minted_at: call.now };
    await call.insert('nft_works', [
      { ...work, ...times, creator: creator.id, kind: 'pixel', city_price: korl },
    ]);
  }
});
