import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { sheet } from './sheet'

/** Renders the open sheet. */
export const SheetHost = observer(() => sheet.asked && <Fragment key={sheet.asked.key}>{sheet.asked.node}</Fragment>)

/** Opens the `BottomSheet` that `draw` returns; resolves with its result, undefined if it was cancelled. */
export const openSheetForResult = sheet.ask
