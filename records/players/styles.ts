import type { Avatar } from '../town.ts';

declare module '../wallet/holdings.ts' {
  interface Perks {
    /** The currency for styles. Gems only come from burning $KORL. */
    gems?: number;
    owned?: string[];
    avatar?: Avatar;
  }
}
