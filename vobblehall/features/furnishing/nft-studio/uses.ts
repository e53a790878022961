import type { NftUse } from '../../../../records/furnishing/nft-studio.ts';

export const USES: Record<NftUse, { title: string; bought: string }> = {
  art: { title: '🖼️ Artwork (hang it on a wall)', bought: "🖼️ It's yours! Hang it in your home." },
  furniture: { title: '🪑 Furniture (stands in your home)', bought: "🪑 It's yours! Put it in your home." },
  decor: { title: '🗿 Decor (home or garden)', bought: "🗿 It's yours! Put it in your home." },
  garden: {
    title: '🌸 Garden decor (Village gardens)',
    bought: "🌸 It's yours! Put it in your garden in the Village.",
  },
};
