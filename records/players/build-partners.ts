/** Players can build on empty plots of others who allow it. They pay, but the plot's owner owns the building. */

export const MAX_BUILD_PARTNERS = 10;

/** The answer of `empire_partner_list`. */
export interface BuildPartners {
  /** Players who may build on the player's land. */
  partners: string[];
  /** Players on whose land the player may build. */
  of: string[];
  /** Players with land nearby, without AI players, who don't build on other players' land. */
  near: string[];
}
