-- What was left of copies that were sold nearly whole, again and again, can't be counted with any more.
update fund_copies set qty = 0 where qty > 0 and qty < 1e-9;
delete from desk_positions where qty < 1e-9;
