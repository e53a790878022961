-- Removes listings of buildings on plots that were for sale while empty. They could neither be bought nor withdrawn.
update plots set listing = null from plot_listings offers
where offers.id = plots.listing and (offers.x, offers.y) = (plots.x, plots.y) and offers.item is distinct from plots.item;
