import type { Avatar } from '../town.ts';

declare module '../wallet/holdings.ts' {
  interface Perks {
    /** What buys styles. They come only from burning $KORL. */
    gems?: number;
    /** The codes of the styles that the player has bought. */
    owned?: string[];
    /** What the player wears. */
    avatar?: Avatar;
  }
}
