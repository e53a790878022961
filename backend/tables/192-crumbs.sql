-- Removes tiny remainders of copied positions, which cause rounding errors.
update fund_copies set qty = 0 where qty > 0 and qty < 1e-9;
delete from desk_positions where qty < 1e-9;
