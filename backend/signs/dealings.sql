-- A player's furniture, bids, swaps, loans and shared businesses. Leaves out offers by players whom they have blocked.
select owner as player, 'furniture' as kind, id, home::text as state from furniture
union all
select owner, 'bid for', id, status from offers where status in ('open', 'accepted') or made_at > now() - interval '7 days'
union all
select bidder, 'bid by', id, status from offers where status in ('open', 'accepted') or made_at > now() - interval '7 days'
union all
select sender, 'swap by', id, status from player_trades
union all
select receiver, 'swap for', id, status from player_trades
where not exists (select from blocks where player = receiver and blocked = sender)
union all
select player, 'partner', id, (since is not null)::text from partners
union all
select lender, 'loan to', id, status from loans
union all
select borrower, 'loan from', id, status from loans
where not exists (select from blocks where player = borrower and blocked = lender)
union all
select owner, 'for sale', listing, null from plots where listing is not null
