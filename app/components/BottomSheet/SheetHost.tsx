import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { sheet } from './sheet'

/** Where the app draws the sheet that is asked on. */
export const SheetHost = observer(() => sheet.asked && <Fragment key={sheet.asked.key}>{sheet.asked.node}</Fragment>)

/** Opens what `draw` makes, a `BottomSheet`, and settles with its answer; without one when the person gave up. */
export const openSheetForResult = sheet.ask
