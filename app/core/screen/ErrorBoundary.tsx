import { Component, type ErrorInfo, type ReactNode } from 'react'
import { Log } from '#/core/log/Log'
import { appModel } from '#/core/store/AppModel'

interface Props {
  children: ReactNode
  /** The rendered value: a new one resets the error. */
  of?: unknown
  /** Renders a fallback; by default nothing. */
  instead?: (retry: () => void) => ReactNode
}

/** Catches and reports render errors, so that only their own place stays empty. */
export class ErrorBoundary extends Component<Props, { hasFailed: boolean; of?: unknown }> {
  override state = { hasFailed: false, of: this.props.of }

  static getDerivedStateFromProps = ({ of }: Props, state: { of?: unknown }) =>
    of === state.of ? null : { hasFailed: false, of }
  static getDerivedStateFromError = () => ({ hasFailed: true })

  override componentDidCatch({ message, stack }: Error, errorInfo: ErrorInfo) {
    // The development server's terminal shows the place of a render error without this message.
    Log.error(`Could not draw: ${message}`)
    const componentStack = errorInfo.componentStack ?? undefined
    appModel.addSystemLog({ error: { message, stack, componentStack }, errorInfo })
  }

  private retry = () => this.setState({ hasFailed: false })

  override render() {
    return this.state.hasFailed ? this.props.instead?.(this.retry) : this.props.children
  }
}
