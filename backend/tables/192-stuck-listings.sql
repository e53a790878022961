-- What was put on an empty plot that was for sale stayed on the market for good: nobody could buy it or take it off.
update plots set listing = null from plot_listings offers
where offers.id = plots.listing and (offers.x, offers.y) = (plots.x, plots.y) and offers.item is distinct from plots.item;
